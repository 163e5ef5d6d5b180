import { isOnOwnSite } from '../../platform/ownSite';
import { attempt } from '../attempt';
import { debugLog } from '../debugLog';
import { pause } from '../values/pause';
import { whenTrue } from '../whenTrue';
import type { AppModule } from './AppModule';
import { joinQuery, readQuery, splitAddress } from './address';
import { findRoute } from './findRoute';
import { type PageOnStack, PageStack, type StackEntry } from './PageStack';
import type { Refusal, Route, Visit } from './route';

/** How a page takes its place on the stack. */
export enum NavDirection {
  FORWARD = 'FORWARD',
  ROOT = 'ROOT',
  REPLACE = 'REPLACE',
  REPLACE_ALL = 'REPLACE_ALL',
}

export interface OpenOptions {
  arguments?: unknown;
  query?: string;
  direction?: NavDirection;
  /** With `REPLACE_ALL`: also where the page is all that is open. What it shows may be somebody else's by now. */
  isAnew?: boolean;
  /** Where a guard says no, everything stays as it is, instead of giving way to another page. */
  staysIfRefused?: boolean;
}

/** Both go into logs and crash reports, which may not learn what stands in a query: whom somebody pays, or a token. */
export class GuardRefusedError extends Error {
  constructor(address: string) {
    super(`A guard refused ${splitAddress(address).path}`);
  }
}

export class RouteNotFoundError extends Error {
  constructor(address: string) {
    super(`No page answers to ${splitAddress(address).path}`);
  }
}

const REPLACE_ALL_PAUSE_MS = 500;

/** The one stack of the app, and the way from an address to a page on it. */
export class Navigator extends PageStack {
  #opening = new Map<string, Promise<unknown>>();
  #lastReplaceAll = { address: '', at: Number.NEGATIVE_INFINITY };

  constructor(
    readonly root: AppModule,
    /** Brings the whole tree, where `root` begins with the few pages that a start needs. */
    private readonly loadTree?: () => Promise<AppModule>,
  ) {
    super();
  }

  /** `hasPage` knows only the first ones before. */
  async loadAllPages(): Promise<void> {
    const tree = await this.loadTree?.();
    for (const [key, entry] of tree?.routes ?? []) this.root.routes.set(key, entry);
  }

  /** Whether a page lies there: some are offered in other countries only. */
  hasPage(address: string): boolean {
    const route = findRoute(this.root, splitAddress(address).path);
    return route !== undefined && 'page' in route;
  }

  /**
   * The route that a whole address stands for, such as one that somebody has shared from the app. Nothing for other sites,
   * nor for what lies beside the app: a file, or a page of the back end.
   */
  async findOwnRoute(link: string): Promise<string | undefined> {
    if (!isOnOwnSite(link)) return undefined;
    const { pathname, search } = new URL(link);
    const route = pathname + search;
    try {
      if (!findRoute(this.root, pathname)) await this.loadAllPages();
    } catch (error) {
      debugLog('Nobody knows yet what lies at this address', error);
      return route;
    }
    return findRoute(this.root, pathname) && route;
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
    this.publish([...below, page]);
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
    this.publish(entries.slice(0, place + 1));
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
    if (page) this.publish([page]);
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
    if (!refusal) return this.makePage(address, route.page, props);
    if (!refusal.redirect && !refusal.afterwards) throw new GuardRefusedError(address);
    if (refusal.redirect && !staysIfRefused)
      await this.#redirect(refusal.redirect, alone || refusal.alone === true);
    if (refusal.afterwards) void attempt(refusal.afterwards);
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
      this.publish(this.entries.peek().slice(alone ? place : 0, place + 1));
      return;
    }
    const page = await this.#admit(address, undefined, { alone });
    if (page) this.publish(alone ? [page] : [...this.entries.peek(), page]);
  }

  #withoutTopPage(): readonly StackEntry[] {
    const entries = this.entries.peek();
    const top = entries.findLastIndex((entry) => entry.kind === 'page');
    return entries.slice(0, Math.max(top, 0));
  }

  /** Keeps the place of a page while the network holds the others back: like any page, it can be asked for again. */
  #makePageToCome(address: string, data: unknown): PageOnStack {
    const load = async () => {
      await this.loadAllPages();
      // By then the customer may be busy with another page, such as a payment.
      await whenTrue(() => this.currentPage?.id === page.id || !page.handle.isOpen);
      if (!page.handle.isOpen) return () => null;
      try {
        await this.openRoute(address, { direction: NavDirection.REPLACE, arguments: data });
      } catch (error) {
        debugLog('The address opens no page', error);
      }
      // A guard may have opened another page over it, or none. Where the app has started with it, "back" then leads home.
      const isFirst = this.entries.peek()[0]?.id === page.id && this.#placeOf('/home') < 0;
      const home = isFirst && (await this.#admit('/home', undefined));
      if (home) this.publish(this.entries.peek().map((entry) => (entry.id === page.id ? home : entry)));
      page.handle.close();
      return () => null;
    };
    const page: PageOnStack = this.makePage(address, { load }, { params: {}, query: {}, data });
    return page;
  }
}

function isSamePage(one: string, other: string): boolean {
  const plain = (address: string) => splitAddress(address).path.replace(/\/+$/, '');
  return plain(one) === plain(other);
}
