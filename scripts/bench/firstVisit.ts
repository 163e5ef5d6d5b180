import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { openApp } from '../../tests/support/openApp';

const KILOBIT = 1000 / 8;

export interface FirstVisit {
  /** Until the page offers its first button, in milliseconds. */
  drawnAfter: number;
  /** Until the largest picture is on the screen. */
  picturedAfter: number;
  /** Names of the script files that it took until the app itself had drawn it, each with its bytes over the wire. */
  scripts: Map<string, number>;
}

/** A page can't be drawn sooner: one button and nothing else, on the same phone. */
export async function bareVisit(): Promise<FirstVisit> {
  const host = createServer((_, answer) => {
    answer.setHeader('content-type', 'text/html').end('<!doctype html><title>-</title><button>-</button>');
  }).listen(0);
  const { port } = host.address() as AddressInfo;
  try {
    return await firstVisit(`http://localhost:${port}/`);
  } finally {
    host.close();
  }
}

/** Opens the app for the first time on a cheap phone with a slow network. */
export async function firstVisit(address = '/'): Promise<FirstVisit> {
  const { page, close } = await openApp({ path: 'about:blank', isFar: true });
  const phone = await page.context().newCDPSession(page);
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await phone.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 150,
    downloadThroughput: 1600 * KILOBIT,
    uploadThroughput: 750 * KILOBIT,
  });

  await page.addInitScript(markSights);
  // Whatever else is asked of the page meanwhile would take its time too.
  await page.goto(address, { waitUntil: 'networkidle' });
  // On a busy machine what is drawn may still be on its way to the screen.
  await page.waitForFunction(() => performance.getEntriesByName('pictured').length > 0);
  const { scripts, ...times } = await page.evaluate(readVisit);
  await close();
  return { ...times, scripts: new Map(scripts) };
}

/** Runs in the page, as the next one does. The app's own drawing takes the place of one that came with the page. */
function markSights(): void {
  new PerformanceObserver((list) => {
    const [{ startTime } = { startTime: 0 }] = list.getEntries().slice(-1);
    performance.mark('pictured', { startTime });
  }).observe({ type: 'largest-contentful-paint', buffered: true });
  const marks = { drawn: 'button', alive: 'body:not(:has(#welcome)) button' };
  const waiting = new Map(Object.entries(marks));
  new MutationObserver((_, observer) => {
    for (const [name, selector] of waiting) {
      if (!document.querySelector(selector)) continue;
      waiting.delete(name);
      requestAnimationFrame(() => performance.mark(name));
    }
    if (!waiting.size) observer.disconnect();
  }).observe(document, { childList: true, subtree: true });
}

/** Leaves out what is fetched ahead for later pages. */
function readVisit(): Omit<FirstVisit, 'scripts'> & { scripts: [string, number][] } {
  const [drawnAfter = 0, aliveAfter = 0, picturedAfter = 0] = ['drawn', 'alive', 'pictured'].map(
    (name) => performance.getEntriesByName(name).at(-1)?.startTime ?? Infinity,
  );
  const scripts = performance
    .getEntriesByType('resource')
    .filter(({ name, startTime }) => name.endsWith('.js') && startTime < aliveAfter)
    .map((file): [string, number] => [
      new URL(file.name).pathname.slice(1),
      (file as PerformanceResourceTiming).encodedBodySize,
    ]);
  return { drawnAfter, picturedAfter, scripts };
}
