import type { ScriptNative } from './Interpreter';

/** Functions by their names. Those of the table beneath are seen through it, so that a new one costs nothing. */
export class Natives {
  private readonly own = new Map<string, ScriptNative>();

  constructor(private readonly beneath: Pick<Map<string, ScriptNative>, 'get'>) {}

  get(name: string): ScriptNative | undefined {
    return this.own.get(name) ?? this.beneath.get(name);
  }

  set(name: string, native: ScriptNative): void {
    this.own.set(name, native);
  }

  delete(name: string): void {
    this.own.delete(name);
  }
}
