import { rememberInTab, takeFromTab } from '../platform/tabMemory';

/** Remembers where a link has led somebody who isn't signed in. The link to sign in starts the app anew in between. */
export function openAfterSignIn(address: string): void {
  rememberInTab('wantedPage', address);
}

/** That address, once. */
export function takeWantedPage(): string | null {
  return takeFromTab('wantedPage');
}
