import { EventTracker } from '../../backend/EventTracker';
import { parseServerResponse } from '../../backend/parseServerResponse';
import { PushEnvironment, trackEvent } from '../../backend/tracking';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { NavDirection } from '../../core/navigation/Navigator';
import { openRoute } from '../../core/navigation/navigation';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { askForBiometryUsage } from '../askForBiometryUsage';
import { attempt } from '../attempt';
import { logoutQuietly, openWelcome } from '../logout';
import { MoneyAccount } from '../MoneyAccount';
import { pushProfileOf } from '../pushProfileOf';
import { forgetPin } from '../rememberedPin';
import { SessionSteps } from '../SessionSteps';
import { UserService } from '../UserService';
import { checkClientProfils } from './checkClientProfils';

/** Turns a proven number into a session and opens home. A login that is refused, or fails, leaves no session. */
export async function completeLogin(msisdn: string, customerClass: string): Promise<void> {
  const account = container.get(MoneyAccount);
  try {
    await whileWaiting(async () => {
      await openSession(msisdn, customerClass);
      await checkClientProfils(msisdn);
    });
    const { logged, isBlocked } = container.get(StoreData).data;
    // The back end may have ended the session by now: the app has then gone to the welcome page.
    if (logged !== true) return;
    if (isBlocked === true) await refuse();
    else if (!account.hasNoZmyAccount()) await enter(askForBiometryUsage);
    else if (!(await account.offerMoneyAccount(customerClass))) await enter();
  } catch (error) {
    debugLog('The login could not be completed', error);
    await logoutQuietly();
    showErrorToast(error instanceof Error ? parseServerResponse('LOGINPAGE', error.message) : null);
  }
}

async function openSession(msisdn: string, customerClass: string): Promise<void> {
  await attempt(forgetPin);
  const users = container.get(UserService);
  users.startUser(msisdn, customerClass);
  await container.get(StoreData).updateStoreData({ msisdn, logged: true, class: customerClass });
  const tracker = container.get(EventTracker);
  const account = container.get(MoneyAccount);
  await Promise.all([account.loadUserProfile(), account.checkClientZmyState(msisdn), tracker.initBatch()]);
  users.updateUser({ class: customerClass });
  tracker.setPushUserData(pushProfileOf(users.currentUser));
  trackEvent('login_success', { msisdn }, PushEnvironment.FIREBASE);
  if (customerClass !== 'CQL') trackEvent('access_to_otts');
}

async function refuse(): Promise<void> {
  await logoutQuietly();
  await showErrorDialog(translate('LOGINPAGE.NOT_AUTHORIZED'));
  await openWelcome();
}

async function enter(firstOffer = () => Promise.resolve()): Promise<void> {
  await attempt(firstOffer);
  for (const step of container.get(SessionSteps).afterLogin) void attempt(step);
  // Alone on the stack: a gesture back from home must not show a signed-in customer the door.
  await openRoute('/home/?firstConnexion=true', { direction: NavDirection.REPLACE_ALL });
}
