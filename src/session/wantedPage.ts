import { forgetInAllTabs, rememberInTab, takeFromTab } from '../platform/tabMemory';
import { followOutsideLink } from '../widgets/dialogs/followOutsideLink';

const WANTED_PAGE = 'wantedPage';
/**
 * A sign-in takes minutes. Whoever comes later may be somebody else: a payment that a link has filled in would open
 * before them as if it were their own.
 */
const LIFETIME_MS = 30 * 60_000;

/** Remembers where a link has led somebody who isn't signed in. The link to sign in starts the app anew in between. */
export function openAfterSignIn(address: string): void {
  rememberInTab(WANTED_PAGE, `${Date.now()} ${address}`);
}

/** That address, once, and not for long. */
export function takeWantedPage(): string | null {
  const [, since, address = null] = /^(\d+) (.+)$/s.exec(takeFromTab(WANTED_PAGE) ?? '') ?? [];
  return Date.now() - Number(since) < LIFETIME_MS ? address : null;
}

/** Takes whoever is signed in now to that page, or says why not. */
export function openWantedPage(): void {
  const wanted = takeWantedPage();
  if (wanted) void followOutsideLink(wanted);
}

/**
 * At the end of a session no tab may lead the next customer to what the last one had wanted. While somebody is signed in,
 * this tab only comes to want the page that shows what has become of a payment: that tells nothing about anybody.
 */
export function forgetWantedPages(): void {
  const own = takeWantedPage();
  forgetInAllTabs();
  if (own) openAfterSignIn(own);
}
