import { container } from '../Container';
import { debugLog } from '../debugLog';
import { Live } from '../Live';
import { StoreData } from '../StoreData';
import { whenTrue } from '../whenTrue';
import { FROM_LINK, splitAddress } from './address';
import { NavDirection, Navigator, type OpenOptions } from './Navigator';
import type { Layer } from './PageStack';

/** What a published page hands to the page that it opens. */
const handedOver = new Live('extra__', (held) => held);

/** Opens a page; the answer is the value that the page is closed with. */
export function openRoute(path: string, options: OpenOptions = {}): Promise<unknown> {
  debugLog(`open::: ${splitAddress(path).path}`);
  handedOver.setQuietly(container.get(StoreData), null);
  return container.get(Navigator).openRoute(path, options);
}

/** Puts a page on top, for callers that need no direction. */
export function pushRoute(path: string, routeArguments?: unknown): Promise<unknown> {
  return openRoute(path, { arguments: routeArguments });
}

/** Settles once the page shows, not when it is closed: whatever leaves its own page next doesn't take this one along. */
export async function showRoute(path: string, options?: OpenOptions): Promise<void> {
  const navigator = container.get(Navigator);
  const isShown = () => splitAddress(navigator.currentPage?.address ?? '').path === splitAddress(path).path;
  await Promise.race([openRoute(path, options), whenTrue(isShown)]);
}

export function goBack(result?: unknown): void {
  container.get(Navigator).goBack(result);
}

export function goHome(): Promise<unknown> {
  return openRoute('/home', { direction: NavDirection.REPLACE_ALL });
}

/** Closes a page that has done its work; one that lies on nothing gives way to the home page. */
export function leavePage(page: Pick<Layer<unknown>, 'isOpen' | 'close'>): void {
  page.close();
  if (page.isOpen) void goHome();
}

/** Whether the customer still sees a page or a sheet: what it has been waiting for must not come to lie over the next page. */
export function isInSight(place: Layer<unknown>): boolean {
  const entries = container.get(Navigator).entries.value;
  const index = entries.findIndex(({ handle }) => handle === place);
  return index >= 0 && entries.slice(index + 1).every(({ kind }) => kind === 'layer');
}

/** For whoever has to wait: tells later whether the customer is still on the page that is open now. */
export function rememberPage(): () => boolean {
  const navigator = container.get(Navigator);
  const page = navigator.currentPage?.id;
  return () => navigator.currentPage?.id === page;
}

/** The same for whatever lies on top now, such as a sheet: tells later whether it still does. */
export function rememberTop(): () => boolean {
  const { entries } = container.get(Navigator);
  const top = entries.peek().at(-1)?.id;
  return () => entries.peek().at(-1)?.id === top;
}

/**
 * Whoever followed a link from outside has not seen what lies beneath its page: back leads home. Settles once it has.
 */
export async function backOrHome(): Promise<void> {
  const navigator = container.get(Navigator);
  if (!navigator.mayLeavePage()) return;
  const { canGoBack, entries } = navigator;
  const top = entries.peek().at(-1);
  const isFromLink = top?.kind === 'page' && FROM_LINK in top.props.query;
  if (canGoBack && !isFromLink) goBack();
  else await goHome();
}
