import { openApp } from '../../tests/support/openApp';

const KILOBIT = 1000 / 8;

export interface FirstVisit {
  /** Until the welcome page offers its first button, in milliseconds. */
  drawnAfter: number;
  /** Names of the script files that the visit took, each with its bytes over the wire. */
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

  const scripts = new Map<string, number>();
  page.on('requestfinished', async (request) => {
    if (request.resourceType() !== 'script') return;
    const name = new URL(request.url()).pathname.slice(1);
    scripts.set(name, (await request.sizes()).responseBodySize);
  });
  await page.addInitScript(markFirstButton);
  await page.goto('/', { waitUntil: 'commit' });
  await page.getByRole('button').first().waitFor();
  const drawnAfter = await page.evaluate(
    () => performance.getEntriesByName('drawn')[0]?.startTime ?? Infinity,
  );
  await page.waitForLoadState('networkidle');
  await close();
  return { drawnAfter, scripts };
}

/** Runs in the page, since asking from outside takes its own time. */
function markFirstButton(): void {
  new MutationObserver((_, observer) => {
    if (!document.querySelector('button')) return;
    observer.disconnect();
    requestAnimationFrame(() => performance.mark('drawn'));
  }).observe(document, { childList: true, subtree: true });
}
