import { nameNumber } from './nameNumber';

/** The variables that outlive a run and that all scripts of one interpreter see. */
export class Variables {
  /** By the numbers of their names; `undefined` where nothing has been assigned. */
  constructor(readonly values: unknown[] = []) {}

  get(name: string): unknown {
    return this.values[nameNumber(name)] ?? null;
  }

  set(name: string, value: unknown): void {
    this.values[nameNumber(name)] = value ?? null;
  }

  copy(): Variables {
    return new Variables([...this.values]);
  }
}
