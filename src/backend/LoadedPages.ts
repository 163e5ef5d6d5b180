import { signal } from '@preact/signals';
import { type Explain, Loaded } from './Loaded';

interface PagesOptions {
  /** How many rows a page has: one with fewer is the last. Without it, only an empty one is. */
  pageSize?: number;
  explain?: Explain;
}

/** A long list that comes page by page, the next one when the customer has scrolled to the end. */
export class LoadedPages<T> extends Loaded<readonly T[]> {
  #hasMore = signal(false);
  #nextPage = 0;
  #pageSize: number;

  /** `fetchPage` is given the page's number, from 0 on. */
  constructor(
    private readonly fetchPage: (page: number) => Promise<readonly T[]>,
    { pageSize = 1, explain }: PagesOptions = {},
  ) {
    super(() => fetchPage(0), explain);
    this.#pageSize = pageSize;
  }

  get hasMore(): boolean {
    return this.#hasMore.value;
  }

  /** Adds the next page, unless one is under way. */
  async loadMore(): Promise<void> {
    if (this.isLoading || !this.hasMore) return;
    await this.ask(
      () => this.fetchPage(this.#nextPage),
      (rows) => this.#add(rows, this.value),
    );
  }

  protected override take(rows: readonly T[]): void {
    this.#nextPage = 0;
    this.#add(rows);
  }

  #add(rows: readonly T[], shown: readonly T[] = []): void {
    this.#nextPage++;
    this.#hasMore.value = rows.length >= this.#pageSize;
    this.hold([...shown, ...rows]);
  }
}
