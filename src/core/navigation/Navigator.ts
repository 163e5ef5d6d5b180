import { signal } from '@preact/signals';
import type { ComponentChildren } from 'preact';
import { debugLog } from '../debugLog';
import { pause } from '../values/pause';
import type { AppModule } from './AppModule';
import { joinQuery, readQuery, splitAddress } from './address';
import type { HistoryRow } from './BrowserHistory';
import { findRoute } from './findRoute';
import type { PageProps, PageSpec, Refusal, Route, Visit } from './route';

/** How a page takes its place on the stack. */
export enum NavDirection {
  FORWARD = 'FORWARD',
  ROOT = 'ROOT',
  REPLACE = 'REPLACE',
  REPLACE_ALL = 'REPLACE_ALL',
}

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
  readonly page: PageSpec;
  readonly props: PageProps;
}

export interface LayerOnStack extends EntryBase {
  readonly kind: 'layer';
  readonly draw: () => ComponentChildren;
  /** Asked before the back gesture closes it. */
  readonly mayGoBack: () => boolean;
  /** No page opens over it: only its own handle ends it. */
  readonly isForced: boolean;
}

export type StackEntry = PageOnStack | LayerOnStack;

export type LayerOptions = Partial<Pick<LayerOnStack, 'mayGoBack' | 'isForced'>>;

export interface OpenOptions {
  arguments?: unknown;
  query?: string;
  direction?: NavDirection;
  /** With `REPLACE_ALL`: also where the page is all that is open. What it shows may be somebody else's by now. */
  isAnew?: boolean;
  /** Where a guard says no, everything stays as it is, instead of giving way to another page. */
  staysIfRefused?: boolean;
}

export class GuardRefusedError extends Error {
  constructor(readonly address: string) {
    super(`A guard refused ${address}`);
  }
}

export class RouteNotFoundError extends Error {
  constructor(readonly address: string) {
    super(`No page answers to ${address}`);
  }
}

const REPLACE_ALL_PAUSE_MS = 500;

/**
 * The one stack of the app: pages, and whatever is laid over them. "Go back" means its topmost entry.
 */
export class Navigator {
  readonly entries = signal<readonly StackEntry[]>([]);
  #nextId = 1;
  #opening = new Map<string, Promise<unknown>>();
  #lastReplaceAll = { address: '', at: Number.NEGATIVE_INFINITY };
  #pageGuards = new Map<number, () => boolean>();
  #history: { show(rows: readonly HistoryRow[]): void } | undefined;

  constructor(
    readonly root: AppModule,
    /** Brings the whole tree, where `root` begins with the few pages that a start needs. */
    private readonly loadTree?: () => Promise<AppModule>,
  ) {}

  /** `hasPage` knows only the first ones before. */
  async loadAllPages(): Promise<void> {
    const tree = await this.loadTree?.();
    for (const [key, entry] of tree?.routes ?? []) this.root.routes.set(key, entry);
  }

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

  /** Whether a page lies there: some are offered in other countries only. */
  hasPage(address: string): boolean {
    const route = findRoute(this.root, splitAddress(address).path);
    return route !== undefined && 'page' in route;
  }

  /** Answers with the value that the page is closed with; `REPLACE_ALL` answers at once with nothing. */
  openRoute(path: string, options: OpenOptions = {}): Promise<unknown> {
    // With two slashes in front it would name another site, and the browser's history would refuse it.
    const address = joinQuery(path.replace(/^\/+/, '/'), options.query);
    const direction = options.direction ?? NavDirection.FORWARD;
    const key = `${direction} ${address}`;
    const pending = this.#opening.get(key);
    if (pending) return pending;
    const settled = () => this.#opening.delete(key);
    const opened =
      direction === NavDirection.REPLACE_ALL
        ? this.#replaceAll(address, options).finally(settled)
        : this.#open(address, direction, options, settled);
    this.#opening.set(key, opened);
    return opened;
  }

  /** Lays something over the current page. */
  openLayer<T>(
    draw: (layer: Layer<T>) => ComponentChildren,
    { mayGoBack = () => true, isForced = false }: LayerOptions = {},
  ): Layer<T> {
    const id = this.#nextId++;
    const layer = this.#makeHandle<T>(id);
    this.#publish([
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
    this.#publish(this.entries.peek());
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

  /** Shows another address for the current page, so that a reload or a shared link no longer holds what it held. */
  rewriteAddress(address: string): void {
    const page = this.currentPage;
    this.#publish(this.entries.peek().map((entry) => (entry === page ? { ...entry, address } : entry)));
  }

  async #open(
    address: string,
    direction: NavDirection,
    { arguments: data, staysIfRefused }: OpenOptions,
    settled: () => void,
  ): Promise<unknown> {
    let page: PageOnStack | undefined;
    try {
      page = await this.#admit(address, data, { staysIfRefused });
    } finally {
      settled();
    }
    if (!page) return undefined;
    const openTab = direction === NavDirection.ROOT ? this.#returnToTab(address, data) : undefined;
    if (openTab) return openTab.handle.result;
    const below = direction === NavDirection.REPLACE ? this.#withoutTopPage() : this.entries.peek();
    this.#publish([...below, page]);
    return page.handle.result;
  }

  /** Hopping between tabs must not pile up pages: one that is open already shows again, without what lay over it. */
  #returnToTab(address: string, data: unknown): StackEntry | undefined {
    const entries = this.entries.peek();
    const place = this.#placeOf(address);
    const asksForMore = data !== undefined || splitAddress(address).query !== '';
    // Somebody waits for the answer of a sheet.
    const isUnderSheet = entries.slice(place).some((entry) => entry.kind === 'layer');
    if (place < 0 || asksForMore || isUnderSheet) return undefined;
    this.#publish(entries.slice(0, place + 1));
    return entries[place];
  }

  /** Where on the stack a page lies, whatever its query; -1 when it is not open. */
  #placeOf(address: string): number {
    return this.entries
      .peek()
      .findLastIndex((entry) => entry.kind === 'page' && isSamePage(entry.address, address));
  }

  async #replaceAll(address: string, { arguments: data, isAnew }: OpenOptions): Promise<undefined> {
    const last = this.#lastReplaceAll;
    const request = { address, at: performance.now() };
    this.#lastReplaceAll = request;
    const rest = last.at + REPLACE_ALL_PAUSE_MS - request.at;
    if (rest > 0 && last.address !== address) {
      await pause(rest);
      if (this.#lastReplaceAll !== request) return undefined;
    }
    const entries = this.entries.peek();
    if (entries.length === 1 && entries[0]?.address === address && !isAnew) return undefined;
    const page = await this.#admit(address, data, { alone: true });
    if (page) this.#publish([page]);
    return undefined;
  }

  /**
   * Runs the guards; gives the page to show, or nothing when a redirect has taken its place. `alone` says that it
   * was to be the only page, which then holds for the redirect as well.
   */
  async #admit(
    address: string,
    data: unknown,
    { alone = false, staysIfRefused = false } = {},
  ): Promise<PageOnStack | undefined> {
    const { path, query } = splitAddress(address);
    if (!findRoute(this.root, path)) {
      try {
        await this.loadAllPages();
      } catch (error) {
        debugLog('Nobody knows yet what lies at this address', error);
        return this.#makePageToCome(address, data);
      }
    }
    const route = findRoute(this.root, path);
    if (!route) throw new RouteNotFoundError(address);
    if ('redirect' in route) return this.#admit(route.redirect, undefined, { alone, staysIfRefused });

    const props = { params: route.params, query: readQuery(query), data };
    const refusal = await this.#askGuards(route, { ...props, address, refused: false });
    if (!refusal) return this.#makePage(address, route.page, props);
    if (!refusal.redirect && !refusal.afterwards) throw new GuardRefusedError(address);
    if (refusal.redirect && !staysIfRefused)
      await this.#redirect(refusal.redirect, alone || refusal.alone === true);
    refusal.afterwards?.();
    return undefined;
  }

  /** Every guard runs, also after a refusal; the last refusal holds. */
  async #askGuards(route: Route, visit: Visit): Promise<Refusal | undefined> {
    let refusal: Refusal | undefined;
    for (const guard of route.guards) {
      const verdict = await guard.check({ ...visit, refused: refusal !== undefined });
      if (verdict !== 'allowed') refusal = verdict;
    }
    return refusal;
  }

  async #redirect(address: string, alone: boolean): Promise<void> {
    const place = this.#placeOf(address);
    if (place >= 0) {
      this.#publish(this.entries.peek().slice(alone ? place : 0, place + 1));
      return;
    }
    const page = await this.#admit(address, undefined, { alone });
    if (page) this.#publish(alone ? [page] : [...this.entries.peek(), page]);
  }

  #withoutTopPage(): readonly StackEntry[] {
    const entries = this.entries.peek();
    const top = entries.findLastIndex((entry) => entry.kind === 'page');
    return entries.slice(0, Math.max(top, 0));
  }

  #makePage(address: string, page: PageSpec, props: PageProps): PageOnStack {
    const id = this.#nextId++;
    return {
      kind: 'page',
      id,
      address,
      page,
      props,
      handle: this.#makeHandle(id),
    };
  }

  /** Keeps the place of a page while the network holds the others back: like any page, it can be asked for again. */
  #makePageToCome(address: string, data: unknown): PageOnStack {
    const load = async () => {
      await this.loadAllPages();
      const direction = NavDirection.REPLACE_ALL;
      try {
        await this.openRoute(address, { direction, arguments: data, isAnew: true });
      } catch (error) {
        debugLog('The address opens no page', error);
        await this.openRoute('/home', { direction });
      }
      return () => null;
    };
    return this.#makePage(address, { load }, { params: {}, query: {}, data });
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
          this.#publish(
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
  #publish(wanted: readonly StackEntry[], closed?: number): void {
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

function isSamePage(one: string, other: string): boolean {
  const plain = (address: string) => splitAddress(address).path.replace(/\/+$/, '');
  return plain(one) === plain(other);
}
