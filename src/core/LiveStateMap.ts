import { batch, type Signal, signal } from '@preact/signals';

interface LiveValue {
  value: unknown;
  changes: Signal<number>;
}

/**
 * Values that must not outlive the run of the app. Whoever reads one while drawing is drawn again when it changes, and
 * only then.
 */
export class LiveStateMap {
  readonly #values = new Map<string, LiveValue>();

  getLiveValue(key: string): unknown {
    const live = this.#find(key);
    live.changes.value;
    return live.value;
  }

  setLiveValue(key: string, value: unknown): void {
    this.putLiveValue(key, value);
    this.#find(key).changes.value++;
  }

  /** Stores without telling anybody. */
  putLiveValue(key: string, value: unknown): void {
    this.#find(key).value = value;
  }

  /** All that have been set, as they are now. */
  toRecord(): Readonly<Record<string, unknown>> {
    const set = [...this.#values].filter(([, { value }]) => value !== undefined);
    return Object.fromEntries(set.map(([key, { value }]) => [key, value]));
  }

  clear(): void {
    batch(() => {
      for (const key of this.#values.keys()) this.setLiveValue(key, undefined);
    });
  }

  #find(key: string): LiveValue {
    let live = this.#values.get(key);
    if (!live) {
      live = { value: undefined, changes: signal(0) };
      this.#values.set(key, live);
    }
    return live;
  }
}
