import { checkInternet } from './checkInternet';
import { hasJustRestarted } from './lastStart';
import { takeRelease } from './release';
import { restartApp } from './restartApp';

const KEPT_CODE = 'code';

/**
 * For code that failed to come: most browsers don't ask for it again until the app starts anew, and the host may have
 * gone on to another release. Without a network nothing happens, nor when the customer has gone on meanwhile.
 */
export async function restartFresh(isStillWanted: () => boolean): Promise<void> {
  if (!(await checkInternet())) return;
  // While the host is changed over, a release can be out and not be had yet: the old one then has to go on.
  await takeRelease().catch(() => false);
  // Another start has not helped: what the phone has kept may be wrong.
  if (isStillWanted() && hasJustRestarted()) await window.caches?.delete(KEPT_CODE);
  if (isStillWanted()) restartApp();
}
