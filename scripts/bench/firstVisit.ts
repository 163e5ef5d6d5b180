import { openApp } from '../../tests/support/openApp';

const KILOBIT = 1000 / 8;

export interface FirstVisit {
  /** Until the welcome page offers its first button, in milliseconds. */
  drawnAfter: number;
  /** Names of the script files that this took, each with its bytes over the wire. */
  scripts: Map<string, number>;
}

/** Opens the app for the first time on a cheap phone with a slow network. */
export async function firstVisit(): Promise<FirstVisit> {
  const { page, close } = await openApp({ path: 'about:blank' });
  const phone = await page.context().newCDPSession(page);
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await phone.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 150,
    downloadThroughput: 1600 * KILOBIT,
    uploadThroughput: 750 * KILOBIT,
  });

  await page.addInitScript(markFirstButton);
  // Whatever else is asked of the page meanwhile would take its time too.
  await page.goto('/', { waitUntil: 'networkidle' });
  const { drawnAfter, scripts } = await page.evaluate(readVisit);
  await close();
  return { drawnAfter, scripts: new Map(scripts) };
}

/** Runs in the page, as the next one does. */
function markFirstButton(): void {
  new MutationObserver((_, observer) => {
    if (!document.querySelector('button')) return;
    observer.disconnect();
    requestAnimationFrame(() => performance.mark('drawn'));
  }).observe(document, { childList: true, subtree: true });
}

/** Leaves out what is fetched ahead for later pages. */
function readVisit(): { drawnAfter: number; scripts: [string, number][] } {
  const drawnAfter = performance.getEntriesByName('drawn')[0]?.startTime ?? Infinity;
  const scripts = performance
    .getEntriesByType('resource')
    .filter(({ name, startTime }) => name.endsWith('.js') && startTime < drawnAfter)
    .map((file): [string, number] => [
      new URL(file.name).pathname.slice(1),
      (file as PerformanceResourceTiming).encodedBodySize,
    ]);
  return { drawnAfter, scripts };
}
