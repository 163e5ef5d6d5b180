import { reasonOf } from '../../backend/reasonOf';
import { PushEnvironment, trackEvent } from '../../backend/tracking';
import { attempt } from '../../core/attempt';
import { container } from '../../core/Container';
import { customerClass, isSignedIn, ownNumber } from '../../core/customer';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { askForBiometryUsage } from '../biometry/askForBiometryUsage';
import { isMainClass } from '../isMainClass';
import { logoutQuietly } from '../logout';
import { isAccountClosed } from '../moneyAccount/moneyState';
import { ZmyAccount } from '../moneyAccount/ZmyAccount';
import { meetLine, startLine } from '../startLine';
import { heedAccountState, refuseClosedAccount } from './heedAccountState';

/**
 * Turns a proven number into a session and opens home. A login that is refused, or fails, leaves no session. The class
 * may be unknown: a link that comes by text message doesn't tell it.
 */
export async function completeLogin(msisdn: string, knownClass?: string): Promise<void> {
  try {
    const { accountState } = await whileWaiting(() => openSession(msisdn, knownClass));
    const storeData = container.get(StoreData);
    // The back end may have ended the session by now: the app has then gone to the welcome page.
    if (!isSignedIn.in(storeData)) return;
    if (isAccountClosed.in(storeData)) return await refuseClosedAccount();
    await enter();
    void attempt(() => heedAccountState(accountState));
  } catch (error) {
    debugLog('The login could not be completed', error);
    await logoutQuietly();
    showErrorToast(reasonOf(error, 'LOGINPAGE', 'NO_RETURN_ERROR'));
  }
}

async function openSession(msisdn: string, knownClass?: string): Promise<{ accountState: Promise<unknown> }> {
  await container.get(StoreData).keepForCustomer({
    ...ownNumber.as(msisdn),
    ...isSignedIn.as(true),
    ...customerClass.as(knownClass ?? null),
  });
  const line = await meetLine(msisdn);
  trackEvent('login_success', { msisdn }, PushEnvironment.FIREBASE);
  if (!isMainClass(container.get(StoreData))) trackEvent('access_to_otts');
  return line;
}

async function enter(): Promise<void> {
  const account = container.get(ZmyAccount);
  const storeData = container.get(StoreData);
  const hasAccount = !account.hasNoZmyAccount();
  const isElsewhere = !hasAccount && (await account.offerMoneyAccount());
  // Whoever closes the app before this point has not been let in yet, and signs in again.
  if (isSignedIn.in(storeData)) await storeData.keepSession();
  if (hasAccount) await attempt(askForBiometryUsage);
  if (!isElsewhere) await startLine();
}
