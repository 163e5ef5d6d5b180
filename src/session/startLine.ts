import { BackendEvents } from '../backend/BackendEvents';
import { EventTracker } from '../backend/EventTracker';
import { attempt } from '../core/attempt';
import { container } from '../core/Container';
import { customerClass } from '../core/customer';
import { NavDirection } from '../core/navigation/Navigator';
import { openRoute } from '../core/navigation/navigation';
import { SecureStore } from '../core/SecureStore';
import { StoreData } from '../core/StoreData';
import { inTime } from '../core/values/inTime';
import { endSystemNotifications } from '../platform/systemNotifications';
import { checkCustomerProfiles } from './checkCustomerProfiles';
import { mainClass } from './isMainClass';
import { isAccountUnchecked } from './moneyAccount/moneyState';
import { ZmyAccount } from './moneyAccount/ZmyAccount';
import { pushProfileOf } from './pushProfileOf';
import { SessionSteps } from './SessionSteps';
import { UserService } from './UserService';
import { openWantedPage } from './wantedPage';

const PATIENCE_MS = 5000;

/**
 * Learns whose a line is and what may be done with it, as soon as it comes into use. Only what decides about home is
 * waited for, and goes out first; on a slow network the state of the money account is still on its way afterwards.
 */
export async function meetLine(
  msisdn: string,
  numbers?: readonly string[],
): Promise<{ accountState: Promise<unknown> }> {
  const users = container.get(UserService);
  const account = container.get(ZmyAccount);
  const tracker = container.get(EventTracker);
  const storeData = container.get(StoreData);
  const knownClass = customerClass.in(storeData);
  users.startUser(msisdn, knownClass ?? mainClass(), numbers);
  void storeData.keepForCustomer(isAccountUnchecked.as(true));
  const accountState = account.checkClientZmyState(msisdn);
  const profiles = checkCustomerProfiles();
  const record = account.loadUserProfile().then(() => {
    if (storeData.ownNumber === msisdn) tracker.setPushUserData(pushProfileOf(users.currentUser));
  });
  void tracker.startCustomer();
  // A sign-in by link doesn't tell the customer's class: the record does.
  await inTime(Promise.all([accountState, profiles, knownClass ? undefined : record]), PATIENCE_MS);
  return { accountState };
}

/** Goes on with another of the customer's lines. Nothing of the former one stays, but the people whom the customer knows. */
export async function changeLine(msisdn: string): ReturnType<typeof meetLine> {
  const storeData = container.get(StoreData);
  // Until the new line's record comes, they are the only way back.
  const { numbers } = container.get(UserService).currentUser.info;
  await storeData.changeLine(msisdn);
  await attempt(() => container.get(SecureStore).deleteSecureValue());
  void attempt(endSystemNotifications);
  return meetLine(msisdn, numbers);
}

/** Opens home for a line that has come into use. */
export async function startLine(): Promise<void> {
  for (const step of container.get(SessionSteps).atLineStart) void attempt(step);
  // Alone on the stack: neither the login page nor a page of another line may lie beneath, nor may its home stay.
  await openRoute('/home/', { direction: NavDirection.REPLACE_ALL, isAnew: true });
  openWantedPage();
  if (container.get(ZmyAccount).isBlockNews()) void container.get(BackendEvents).userBlocked();
}
