/** Names the release in the app's page: every change to the app gives this file another name. */
const ENTRY = /\/assets\/app-[\w-]+\.js/;
const TIMEOUT_MS = 10_000;

/** Whether the host has another release than the one that runs. The query keeps the phone's own copy out of it. */
export async function isReleaseOut(): Promise<boolean> {
  return isOther(await entryOf('/index.html?latest'));
}

/**
 * Gets a newer release onto the phone; true when the next start brings it, false when there is none. Fails when it is
 * out but can't be had.
 */
export async function takeRelease(): Promise<boolean> {
  if (await isReleaseTaken()) return true;
  if (!(await isReleaseOut())) return false;
  const registration = await navigator.serviceWorker?.getRegistration();
  // Without a copy on the phone every start asks the host.
  if (!registration?.active) return true;
  await registration.update();
  // The first may have joined a look of the browser's own that began before the release was out.
  await registration.update();
  await settled(registration.installing ?? registration.waiting);
  if (await isReleaseTaken()) return true;
  throw new Error('The new release could not be kept');
}

/** Whether the next start brings another release than the one that runs. */
export async function isReleaseTaken(): Promise<boolean> {
  return isOther(await entryOf('/index.html'));
}

/** Fails on the sign-in page of a public Wi-Fi, too. */
async function entryOf(page: string): Promise<string> {
  const answer = await fetch(page, { cache: 'no-cache', signal: AbortSignal.timeout(TIMEOUT_MS) });
  const [entry] = ENTRY.exec(await answer.text()) ?? [];
  if (!entry) throw new Error('This is not the app’s page');
  return entry;
}

function isOther(entry: string): boolean {
  return !document.querySelector(`script[src$="${entry}"]`);
}

/** The worker that keeps the files has taken over, or has given up. */
function settled(worker: ServiceWorker | null): Promise<void> {
  return new Promise((resolve) => {
    const look = () => {
      if (!worker || ['activated', 'redundant'].includes(worker.state)) resolve();
    };
    worker?.addEventListener('statechange', look);
    look();
  });
}
