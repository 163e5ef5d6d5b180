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

  /** Brings the top up to date, and leaves what lies further down as it is: the customer may be reading there. */
  loadNews(keyOf: (row: T) => unknown): Promise<void> {
    return this.ask(
      () => this.fetchPage(0),
      (news) => {
        const shown = this.value ?? [];
        const last = news.rows.at(-1);
        const place = last ? shown.findIndex((row) => keyOf(row) === keyOf(last)) : -1;
        // With so much that is new, something between the two may be missing.
        if (place < 0) this.#add(0, news);
        else this.hold([...news.rows, ...shown.slice(place + 1)]);
      },
    );
  }

  #fetch(number: number): Promise<void> {
    return this.ask(
      () => this.fetchPage(number),
      (page) => this.#add(number, page),
    );
  }

  #add(number: number, { rows, isLast }: Page<T>): void {
    this.#nextPage = number + 1;
    this.#hasMore.value = !isLast;
    this.hold(number ? [...(this.value ?? []), ...rows] : rows);
  }
}
