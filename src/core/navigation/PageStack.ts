import { signal } from '@preact/signals';
import type { ComponentChildren } from 'preact';
import type { HistoryRow } from './BrowserHistory';
import type { PageProps, PageSpec } from './route';

/** Whoever opened something holds its handle: it closes that very thing, once, wherever it lies. */
export interface Layer<T = void> {
  readonly result: Promise<T | undefined>;
  readonly isOpen: boolean;
  close(value?: T): void;
}

interface EntryBase {
  readonly id: number;
  /** What the address bar shows while this entry is on top. */
  readonly address: string;
  readonly handle: Layer<unknown>;
}

export interface PageOnStack extends EntryBase {
  readonly kind: 'page';
  /** What its guards were asked about. `address` may have changed since. */
  readonly openedAt: string;
  readonly page: PageSpec;
  readonly props: PageProps;
}

interface LayerOnStack extends EntryBase {
  readonly kind: 'layer';
  readonly draw: () => ComponentChildren;
  /** Asked before the back gesture closes it. */
  readonly mayGoBack: () => boolean;
  /** No page opens over it: only its own handle ends it. */
  readonly isForced: boolean;
}

export type StackEntry = PageOnStack | LayerOnStack;

export type LayerOptions = Partial<Pick<LayerOnStack, 'mayGoBack' | 'isForced'>>;

/** Pages, and whatever is laid over them: "go back" means the topmost of all. */
export class PageStack {
  readonly entries = signal<readonly StackEntry[]>([]);
  #nextId = 1;
  #pageGuards = new Map<number, () => boolean>();
  #history: { show(rows: readonly HistoryRow[]): void } | undefined;

  /** From now on the browser's history follows the stack. */
  follow(history: { show(rows: readonly HistoryRow[]): void }): void {
    this.#history = history;
    this.#showHistory();
  }

  get canGoBack(): boolean {
    return this.entries.peek().length > 1;
  }

  /** Something on top has to be finished first, such as a payment: nothing from outside may come in between. */
  get isHeld(): boolean {
    const entries = this.entries.value;
    const top = entries.at(-1);
    return entries.some(isForced) || (top?.kind === 'layer' && !top.mayGoBack());
  }

  /** The page that is shown, beneath whatever is laid over it. */
  get currentPage(): PageOnStack | undefined {
    return this.entries.value.findLast((entry) => entry.kind === 'page');
  }

  /** Lays something over the current page. */
  openLayer<T>(
    draw: (layer: Layer<T>) => ComponentChildren,
    { mayGoBack = () => true, isForced = false }: LayerOptions = {},
  ): Layer<T> {
    const id = this.#nextId++;
    const layer = this.#makeHandle<T>(id);
    this.publish([
      ...this.entries.peek(),
      {
        kind: 'layer',
        id,
        address: this.entries.peek().at(-1)?.address ?? '/',
        handle: layer as Layer<unknown>,
        mayGoBack,
        isForced,
        draw: () => draw(layer),
      },
    ]);
    return layer;
  }

  /** Closes the topmost entry; the last page stays. */
  goBack(result?: unknown): void {
    const entries = this.entries.peek();
    entries.findLast((entry) => !isForced(entry))?.handle.close(result);
  }

  /** The phone's back gesture: what is on top may refuse it. */
  backGesture(): void {
    const top = this.entries.peek().at(-1);
    if (top?.kind === 'layer' ? top.mayGoBack() : this.mayLeavePage()) this.goBack();
    this.publish(this.entries.peek());
  }

  /** From now on a page is asked before "back" closes it: one of several steps goes back through them first. */
  guardPage(id: number, mayLeave: () => boolean): () => void {
    this.#pageGuards.set(id, mayLeave);
    this.#showHistory();
    return () => {
      this.#pageGuards.delete(id);
      this.#showHistory();
    };
  }

  /** Asks the page on top. */
  mayLeavePage(): boolean {
    const mayLeave = this.#pageGuards.get(this.entries.peek().at(-1)?.id ?? 0);
    return mayLeave?.() ?? true;
  }

  /**
   * Shows another address for a page, so that a reload or a shared link no longer holds what it held. The page's code may
   * have come late: by then the customer may look at another one.
   */
  rewriteAddress(id: number, address: string): void {
    this.publish(this.entries.peek().map((entry) => (entry.id === id ? { ...entry, address } : entry)));
  }

  protected makePage(address: string, page: PageSpec, props: PageProps): PageOnStack {
    const id = this.#nextId++;
    return {
      kind: 'page',
      id,
      address,
      openedAt: address,
      page,
      props,
      handle: this.#makeHandle(id),
    };
  }

  #makeHandle<T>(id: number): Layer<T> {
    const entries = this.entries;
    const isOpen = () => entries.peek().some((entry) => entry.id === id);
    let settle: (value: T | undefined) => void = () => {};
    const result = new Promise<T | undefined>((resolve) => {
      settle = resolve;
    });
    return {
      result,
      get isOpen() {
        return isOpen();
      },
      close: (value) => {
        if (this.#isLastPage(id)) return;
        settle(value);
        if (isOpen())
          this.publish(
            entries.peek().filter((entry) => entry.id !== id),
            id,
          );
      },
    };
  }

  /** Without it the customer would look at nothing. */
  #isLastPage(id: number): boolean {
    const pages = this.entries.peek().filter((entry) => entry.kind === 'page');
    return pages.length === 1 && pages[0]?.id === id;
  }

  /** Shows the new stack; whatever is no longer on it has been closed without a value. */
  protected publish(wanted: readonly StackEntry[], closed?: number): void {
    const next = this.#withForced(wanted, closed);
    const kept = new Set(next.map((entry) => entry.id));
    const gone = this.entries.peek().filter((entry) => !kept.has(entry.id));
    this.entries.value = next;
    this.#showHistory();
    for (const entry of gone) entry.handle.close();
  }

  /** From the first row "back" leaves the app, which nobody can be asked about: a page with a guard gets a row more. */
  #showHistory(): void {
    const rows = this.entries.peek().map(({ id, address }) => ({ id, address }));
    const [first, ...others] = rows;
    const isAskedFirst = first && !others.length && this.#pageGuards.has(first.id);
    this.#history?.show(isAskedFirst ? [first, { ...first, id: 0 }] : rows);
  }

  /** A page that opens takes its place beneath what is forced; so does one that replaces the whole stack. */
  #withForced(next: readonly StackEntry[], closed?: number): readonly StackEntry[] {
    const forced = this.entries.peek().filter((entry) => isForced(entry) && entry.id !== closed);
    const inSight = next.slice(next.findLastIndex((entry) => entry.kind === 'page') + 1);
    if (forced.every((entry) => inSight.includes(entry))) return next;
    const others = next.filter((entry) => !isForced(entry));
    const address = others.at(-1)?.address ?? '/';
    return [...others, ...forced.map((entry) => ({ ...entry, address }))];
  }
}

function isForced(entry: StackEntry): boolean {
  return entry.kind === 'layer' && entry.isForced;
}
