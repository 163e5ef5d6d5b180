import { readFile } from 'node:fs/promises';
import { extname, join } from 'node:path';
import type { Browser, BrowserContextOptions, Page } from 'playwright-core';

const TYPES: Readonly<Record<string, string>> = {
  '.css': 'text/css',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
};

/** The built gallery on a phone of its own, read from its folder without a server. */
export async function openGallery(
  browser: Browser,
  folder: string,
  path = '/',
  options: BrowserContextOptions = {},
): Promise<Page> {
  const context = await browser.newContext({
    viewport: { width: 360, height: 740 },
    isMobile: true,
    hasTouch: true,
    ...options,
  });
  await context.route('**/*', async (route) => {
    const { pathname } = new URL(route.request().url());
    const file = extname(pathname) ? pathname : 'index.html';
    const body = await readFile(join(folder, file)).catch(() => undefined);
    await route.fulfill(
      body ? { body, contentType: TYPES[extname(file)] ?? 'text/html' } : { status: 404, body: '' },
    );
  });
  const page = await context.newPage();
  await page.goto(`http://localhost${path}`);
  await page.locator('main').waitFor();
  // A page that has only just appeared takes no taps.
  await page.waitForFunction(() =>
    document.elementFromPoint(innerWidth / 2, innerHeight / 2)?.closest('main'),
  );
  return page;
}
