import { debugLog } from '../../core/debugLog';
import type { Navigator } from '../../core/navigation/Navigator';
import { onForegroundChange } from '../../platform/foreground';
import { isReleaseTaken } from '../../platform/release';
import { restartAtRest } from './restartAtRest';

const LOOK_AGAIN_AFTER_MS = 60 * 60_000;

/**
 * From the second visit on, the app starts without the network. A newer release is fetched while the old one runs, and
 * takes its place when nothing is lost by it.
 */
export async function keepAppOffline(navigator: Navigator): Promise<void> {
  const { serviceWorker } = window.navigator;
  if (!serviceWorker) return;
  const changeOver = async () => {
    if (await isReleaseTaken()) restartAtRest(navigator);
  };
  try {
    serviceWorker.addEventListener('controllerchange', () => changeOver().catch(noteFailure));
    lookForReleases(await serviceWorker.register('/sw.js'));
    // The browser may have been quicker than this start.
    if (serviceWorker.controller) await changeOver();
  } catch (error) {
    noteFailure(error);
  }
}

/** Browsers look only when an app starts, and home may stay open for days. */
function lookForReleases(registration: ServiceWorkerRegistration): void {
  let lastLook = performance.now();
  onForegroundChange((isActive) => {
    if (!isActive || performance.now() - lastLook < LOOK_AGAIN_AFTER_MS) return;
    lastLook = performance.now();
    registration.update().catch(noteFailure);
  });
}

function noteFailure(error: unknown): void {
  debugLog('The app, or a newer release, can not be kept now', error);
}
