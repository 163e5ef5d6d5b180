import { signal } from '@preact/signals';

/** Values that must not outlive the run of the app. Whoever reads one while drawing is drawn again when it changes. */
export class LiveStateMap {
  #values = signal(new Map<string, unknown>());

  getLiveValue<T = unknown>(key: string): T | undefined {
    return this.#values.value.get(key) as T | undefined;
  }

  setLiveValue(key: string, value: unknown): void {
    this.#values.value = new Map(this.#values.peek()).set(key, value);
  }

  /** Stores without telling anybody. */
  putLiveValue(key: string, value: unknown): void {
    this.#values.peek().set(key, value);
  }

  clear(): void {
    this.#values.value = new Map();
  }
}
