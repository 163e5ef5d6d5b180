import { signal } from '@preact/signals';
import { debugLog } from '../../../core/debugLog';
import { defineNative, runScriptSafelyAsync } from '../../../script';
import type { Place } from '../../format/Place';

const PAUSE_MS = 1000;

/** What a script delivers for a list, page by page. */
export class PagedItems {
  /** Where each item's elements stand, with variables of their own. */
  readonly places = signal<readonly Place[]>([]);
  readonly isLoading = signal(false);
  #hasMore = true;
  #nextTry = 0;
  #run = 0;

  constructor(
    private readonly place: Place,
    private readonly loader: string,
    private readonly variableName: string,
  ) {}

  /** Appends the next page. An empty one is the end; a loader that fails may be asked again a moment later. */
  async loadMore(): Promise<void> {
    if (this.isLoading.peek() || !this.#hasMore || Date.now() < this.#nextTry) return;
    await this.#load(this.places.peek());
  }

  /** What is shown stays until the first page is there. */
  async restart(): Promise<void> {
    this.#hasMore = true;
    await this.#load([]);
  }

  async #load(before: readonly Place[]): Promise<void> {
    const run = ++this.#run;
    this.isLoading.value = true;
    const context = this.place.context.inner({ _size: before.length });
    defineNative(context.interpreter, '_data_size', () => before.length);
    const page = await runScriptSafelyAsync(this.loader, context);
    if (run !== this.#run) return;
    if (Array.isArray(page)) {
      this.places.value = [
        ...before,
        ...page.map((item) => placeOfItem(this.place, this.variableName, item)),
      ];
      this.#hasMore = page.length > 0;
    } else if (page !== null) {
      debugLog('A list got something that is no list');
    }
    this.#nextTry = Array.isArray(page) ? 0 : Date.now() + PAUSE_MS;
    this.isLoading.value = false;
  }
}

/** The elements of an item find it under a name of their list's choice. */
export function placeOfItem(place: Place, variableName: string, item: unknown): Place {
  const context = place.context.inner({ [variableName]: item });
  defineNative(context.interpreter, '_DATA_', () => item);
  return { ...place, context };
}
