import type { Browser } from 'playwright-core';
import { launchBrowser } from './launchBrowser';

let starting: Promise<Browser> | undefined;

/** One for all phones of a file: on some machines, starting it takes longer than what most tests do afterwards. */
export async function shareBrowser(): Promise<Browser> {
  starting ??= launchBrowser();
  const browser = await starting;
  if (browser.isConnected()) return browser;
  starting = undefined;
  return shareBrowser();
}

export async function closeSharedBrowser(): Promise<void> {
  const browser = await starting;
  starting = undefined;
  await browser?.close();
}
