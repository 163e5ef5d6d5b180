import { checkInternet } from './checkInternet';
import { takeRelease } from './release';
import { restartApp } from './restartApp';

const KEPT_CODE = 'code';

/**
 * For code that failed to come: browsers don't ask for it again until the app starts anew. The host may have gone on to
 * another release, or what the phone has kept may be wrong. Without a network nothing happens.
 */
export async function restartFresh(): Promise<void> {
  if (!(await checkInternet())) return;
  // While the host is changed over, a release can be out and not be had yet: the old one then has to go on.
  await takeRelease().catch(() => false);
  await window.caches?.delete(KEPT_CODE);
  restartApp();
}
