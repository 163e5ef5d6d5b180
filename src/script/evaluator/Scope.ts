import type { RunBudget } from '../RunBudget';
import type { Interpreter } from './Interpreter';
import type { Variable } from './Variables';

/** A scope holds a variable or two, if any, so a chain is the quickest to make and to search. */
interface LocalVariable {
  /** The interpreter's variable of the same name, which stands for the name. */
  readonly name: Variable;
  value: unknown;
  readonly next: LocalVariable | null;
}

/**
 * The variables of one run of a block or loop. The outermost scope has none of its own: what is assigned
 * there belongs to the interpreter.
 *
 * Scopes are passed down as parameters. One asynchronous run has several open at a time, so an interpreter
 * can't hold "the current one".
 */
export class Scope {
  private newest: LocalVariable | null = null;

  constructor(
    readonly interpreter: Interpreter,
    readonly budget: RunBudget,
    /** Those that the running script names, found once a run rather than at every use. */
    readonly names: readonly Variable[] = [],
    private readonly parent: Scope | null = null,
  ) {}

  open(): Scope {
    return new Scope(this.interpreter, this.budget, this.names, this);
  }

  /** Null for a name that was never assigned. */
  lookup(name: Variable): unknown {
    return (this.find(name) ?? name).value ?? null;
  }

  /** Assigns the nearest variable of that name; without one, this scope gets a new one. */
  assign(name: Variable, value: unknown): void {
    const local = this.find(name);
    if (local) local.value = value;
    else if (this.parent === null || name.value !== undefined) name.value = value;
    else this.newest = { name, value, next: this.newest };
  }

  private find(name: Variable): LocalVariable | null {
    for (let scope: Scope | null = this; scope !== null; scope = scope.parent) {
      for (let local = scope.newest; local !== null; local = local.next) {
        if (local.name === name) return local;
      }
    }
    return null;
  }
}
