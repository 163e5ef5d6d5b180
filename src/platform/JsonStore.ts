/** Named JSON values that survive a restart. Writes to one name never touch another. */
export interface JsonStore {
  read(name: string): Promise<unknown>;
  /** Replaces a value by what `change` makes of the stored one, with nobody writing in between. */
  update(name: string, change: (stored: unknown) => unknown): Promise<unknown>;
  remove(name: string): Promise<void>;
}

/** Keeps values for one run only: for tests, and for browsers that refuse to store anything. */
export class MemoryJsonStore implements JsonStore {
  readonly values = new Map<string, unknown>();

  async read(name: string): Promise<unknown> {
    return structuredClone(this.values.get(name));
  }

  async update(name: string, change: (stored: unknown) => unknown): Promise<unknown> {
    const next = change(structuredClone(this.values.get(name)));
    this.values.set(name, structuredClone(next));
    return next;
  }

  async remove(name: string): Promise<void> {
    this.values.delete(name);
  }
}
