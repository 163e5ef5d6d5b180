type Listener = () => void;

/**
 * The state that a page's scripts share. A map, so that scripts can write `STATES["amount"] = 5`; every change is told
 * at once, also one that changes nothing, since what lies in a list or map may have changed.
 */
export class ScriptStateStore extends Map<unknown, unknown> {
  /** How many there have been. */
  changes = 0;
  readonly #listeners = new Set<Listener>();
  #changed = new Set<unknown>();
  #changedAt = Number.NEGATIVE_INFINITY;

  /** A value that is taken away stays as null. */
  override set(key: unknown, value: unknown): this {
    return this.setAll([[key, value]]);
  }

  /** All of them in one change. */
  setAll(values: Iterable<readonly [key: unknown, value: unknown]>): this {
    this.#startChange();
    this.changes++;
    for (const [key, value] of values) {
      this.#changed.add(key);
      super.set(key, value ?? null);
    }
    for (const tell of [...this.#listeners]) tell();
    return this;
  }

  /** For a listener while it is told: whether one of the keys is among what has changed. */
  hasChanged(keys: Iterable<string>): boolean {
    return [...keys].some((key) => this.#changed.has(key));
  }

  /** Returns what ends the listening. */
  listen(listener: Listener): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  /** Changes within one millisecond count as one. */
  #startChange(): void {
    const now = Date.now();
    if (now > this.#changedAt) this.#changed = new Set();
    this.#changedAt = now;
  }
}
