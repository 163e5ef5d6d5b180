import type { Page } from 'playwright-core';

interface Follower {
  follow(link: { targetURL: string }): void;
}

/** For a page that is opened after this: gives what taps a link to the app elsewhere, while it runs. */
export async function catchLinks(page: Page): Promise<(path: string) => Promise<void>> {
  await page.addInitScript(() => {
    const setConsumer = (follow: Follower['follow']) => Object.assign(window, { follow });
    Object.defineProperty(window, 'launchQueue', { value: { setConsumer } });
  });
  return (path) =>
    page.evaluate((target) => {
      (window as unknown as Follower).follow({ targetURL: location.origin + target });
    }, path);
}
