import { isSignedIn } from '../../core/customer';
import type { StoreData } from '../../core/StoreData';
import { afterSilence } from '../../platform/database';
import { restartApp } from '../../platform/restartApp';
import { rememberInTab, takeFromTab } from '../../platform/tabMemory';

const RESTARTED = 'restartedForSession';

/**
 * A busy phone may be slow to tell who is signed in, and nobody waits for ever: the app then starts as for a stranger.
 * When the answer comes after all it starts anew, but not twice in a row.
 */
export async function findLateSession(storeData: StoreData): Promise<void> {
  const answer = afterSilence();
  if (!answer || takeFromTab(RESTARTED) !== null) return;
  await answer;
  if (isSignedIn.in(storeData) || !(await storeData.readStoredCustomer())) return;
  rememberInTab(RESTARTED, '');
  restartApp();
}
