/** Has a value from its first assignment on. */
export interface Variable {
  value: unknown;
}

/** The variables that outlive a run and that all scripts of one interpreter see. */
export class Variables {
  private readonly byName = new Map<string, Variable>();

  /** Starts with the values of others, which have to stay as they are. */
  constructor(private readonly origin?: Variables) {}

  get(name: string): unknown {
    return this.valueOf(name) ?? null;
  }

  set(name: string, value: unknown): void {
    this.named(name).value = value ?? null;
  }

  /** A script may name a variable before any has assigned it. */
  named(name: string): Variable {
    let variable = this.byName.get(name);
    if (!variable) {
      variable = { value: this.origin?.valueOf(name) };
      this.byName.set(name, variable);
    }
    return variable;
  }

  copy(): Variables {
    const copy = new Variables(this.origin);
    for (const [name, { value }] of this.byName) copy.byName.set(name, { value });
    return copy;
  }

  private valueOf(name: string): unknown {
    const variable = this.byName.get(name);
    return variable ? variable.value : this.origin?.valueOf(name);
  }
}
