import { computed, signal } from '@preact/signals';
import type { ApiClient, Query } from '../backend/ApiClient';
import { debugLog } from '../core/debugLog';
import type { StoreData } from '../core/StoreData';

export interface ListSource<T> {
  path: string;
  query?: Query;
  /** Names the copy on the device. */
  storedAs: string;
  read: (row: unknown) => T | undefined;
}

/**
 * A list of the back end's that a page shows at once, as it was at the last visit. A newer one is shown at the next:
 * what lies under the customer's finger stays where it is.
 */
export class RememberedList<T> {
  #answer = signal<unknown>(undefined);
  /** Nothing while there is neither a copy nor an answer. */
  readonly items = computed(() =>
    Array.isArray(this.#answer.value)
      ? this.#answer.value.map(this.source.read).filter((item) => item !== undefined)
      : undefined,
  );

  constructor(
    private readonly source: ListSource<T>,
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
  ) {
    this.#answer.value = storeData.data[source.storedAs];
  }

  /** For each visit anew. With `showNow` the customer has asked for it. Never fails. */
  async load({ showNow = false } = {}): Promise<void> {
    const { path, query, storedAs } = this.source;
    this.#answer.value = this.storeData.data[storedAs] ?? this.#answer.value;
    try {
      const answer = await this.api.getJson(path, { query });
      if (!Array.isArray(answer)) throw new TypeError(`${path} did not send a list`);
      if (showNow || !this.items.value) this.#answer.value = answer;
      await this.storeData.storeValue(storedAs, answer);
    } catch (error) {
      debugLog('Home shows what it has', error);
      if (!this.items.value) this.#answer.value = [];
    }
  }
}
