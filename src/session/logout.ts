import { ApiClient } from '../backend/ApiClient';
import { trackEvent } from '../backend/tracking';
import { attempt } from '../core/attempt';
import { container } from '../core/Container';
import { isSignedIn, ownNumber } from '../core/customer';
import { NavDirection } from '../core/navigation/Navigator';
import { openRoute } from '../core/navigation/navigation';
import { SecureStore } from '../core/SecureStore';
import { StoreData } from '../core/StoreData';
import { inTime } from '../core/values/inTime';
import { writtenInTime } from '../core/writtenInTime';
import { AddressBook } from '../platform/AddressBook';
import { AppInfoService } from '../platform/AppInfoService';
import { endSystemNotifications } from '../platform/systemNotifications';
import { whileWaiting } from '../widgets/wait/showPleaseWait';
import { forgetWantedPages } from './wantedPage';

const PATIENCE_MS = 5000;

let signingOut = 0;

/** Whether somebody is on the way out already: what the back end refuses meanwhile is no news. */
export function isSigningOut(): boolean {
  return signingOut > 0;
}

/** The customer's own way out, also taken when the back end no longer keeps the session. */
export async function logout(): Promise<void> {
  await whileWaiting(() => endSession({ isTracked: true }));
  await openWelcome();
}

/** Undoes a login that may not go on, without leaving the page. */
export async function logoutQuietly(): Promise<void> {
  await endSession({ isTracked: true });
}

/** The account page's way out is not counted as a logout. */
export async function logoutFromAccountPage(): Promise<void> {
  await whileWaiting(endSession);
  await openWelcome();
}

/** The back end has already ended the session: what is left of it here goes, too. */
export async function disconnectUser(): Promise<void> {
  await forgetCustomer();
  await openWelcome();
}

async function endSession({ isTracked = false } = {}): Promise<void> {
  signingOut += 1;
  try {
    const storeData = container.get(StoreData);
    const msisdn = ownNumber.in({ data: await storeData.loadStoreData() });
    // Whoever closes the app while it waits is out all the same; what is left here goes with the next sign-in.
    await storeData.keepForCustomer(isSignedIn.as(false));
    void attempt(endSystemNotifications);
    if (msisdn) await attempt(() => postDisconnect(msisdn));
    // While it is still known who leaves.
    if (isTracked) trackLogout();
    await forgetCustomer();
  } finally {
    signingOut -= 1;
  }
}

/** Leaves nothing of the customer on this device, whatever fails on the way. */
async function forgetCustomer(): Promise<void> {
  let isPhoneOthers = false;
  await attempt(async () => {
    isPhoneOthers = await container.get(StoreData).clearSession();
  });
  if (!isPhoneOthers) await clearPhone();
}

/** What the phone keeps of a customer beside the session. */
async function clearPhone(): Promise<void> {
  await attempt(() => container.get(SecureStore).deleteSecureValue());
  await attempt(() => writtenInTime(container.get(AddressBook).forgetContacts()));
  void attempt(endSystemNotifications);
}

/** On a stalled network the customer is out all the same. */
async function postDisconnect(msisdn: string): Promise<void> {
  const { uuid: deviceId } = await container.get(AppInfoService).loadAppInfo();
  const answer = container.get(ApiClient).postJson('/disconnect', { msisdn, deviceId });
  await inTime(answer, PATIENCE_MS);
}

function trackLogout(): void {
  const { ownNumber: msisdn } = container.get(StoreData);
  if (msisdn) trackEvent('log_out', { msisdn });
}

/** Alone on the stack: the back gesture must not lead into the account again. */
export async function openWelcome(): Promise<void> {
  forgetWantedPages();
  await openRoute('/welcome', { direction: NavDirection.REPLACE_ALL });
}
