import { signal } from '@preact/signals';
import { type Explain, Loaded } from './Loaded';

/** A part of a long list. */
export interface Page<T> {
  rows: readonly T[];
  isLast: boolean;
}

/** A long list that comes page by page, the next one when the customer has scrolled to the end. */
export class LoadedPages<T> extends Loaded<readonly T[]> {
  #hasMore = signal(false);
  #nextPage = 0;

  /** `fetchPage` is given the page's number, from 0 on. */
  constructor(
    private readonly fetchPage: (page: number) => Promise<Page<T>>,
    explain?: Explain,
  ) {
    super(async () => (await fetchPage(0)).rows, explain);
  }

  get hasMore(): boolean {
    return this.#hasMore.value;
  }

  override load(): Promise<void> {
    return this.#fetch(0);
  }

  /** Adds the next page, unless one is under way. */
  async loadMore(): Promise<void> {
    if (!this.isLoading && this.hasMore) await this.#fetch(this.#nextPage);
  }

  #fetch(number: number): Promise<void> {
    return this.ask(
      () => this.fetchPage(number),
      ({ rows, isLast }) => {
        this.#nextPage = number + 1;
        this.#hasMore.value = !isLast;
        this.hold(number ? [...(this.value ?? []), ...rows] : rows);
      },
    );
  }
}
