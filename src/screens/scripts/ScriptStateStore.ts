import { isEqual, isNumber } from '../../script';
import { FrameCount } from './FrameCount';

type Listener = () => void;

/** So often may a page be drawn anew for what drawing it has changed. */
const MOST_ROUNDS = 10;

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
  /** While something is drawn. */
  #onEndless: ((key: unknown) => void) | undefined;
  readonly #rounds = new FrameCount();

  /** A value that is taken away stays as null. */
  override set(key: unknown, value: unknown): this {
    return this.setAll([[key, value]]);
  }

  /** All of them in one change. */
  setAll(values: Iterable<readonly [key: unknown, value: unknown]>): this {
    const isTold = this.#hasToTell(values);
    if (isTold) this.#startChange();
    for (const [key, value] of values) {
      if (isTold) this.#changed.add(key);
      super.set(key, value ?? null);
    }
    if (isTold) for (const tell of [...this.#listeners]) tell();
    return this;
  }

  /**
   * For what is computed while the page is drawn: a change then has it drawn anew. That has to end, whatever scripts do:
   * the same value once more is no change, and one that is another each time is told a few times only.
   */
  whileDrawing<T>(compute: () => T, onEndless: (key: unknown) => void = () => {}): T {
    const outer = this.#onEndless;
    this.#onEndless = onEndless;
    try {
      return compute();
    } finally {
      this.#onEndless = outer;
    }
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

  #hasToTell(values: Iterable<readonly [key: unknown, value: unknown]>): boolean {
    if (!this.#onEndless) {
      this.#rounds.reset();
      return true;
    }
    const changed = [...values].find(([key, value]) => !isSamePlain(this.get(key), value ?? null));
    if (!changed) return false;
    if (this.#rounds.note() <= MOST_ROUNDS) return true;
    this.#onEndless(changed[0]);
    return false;
  }

  /** Changes within one millisecond count as one. */
  #startChange(): void {
    this.changes++;
    const now = Date.now();
    if (now > this.#changedAt) this.#changed = new Set();
    this.#changedAt = now;
  }
}

/** What lies in a list or map may have changed. */
const isSamePlain = (one: unknown, other: unknown): boolean =>
  isEqual(one, other) && (typeof one !== 'object' || one === null || isNumber(one));
