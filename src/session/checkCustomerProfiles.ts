/*
 * Fetches the customer's two profiles and stores them for the line in use. The live value
 * `awaited` holds the number being asked about, so a second call for the same line returns at once
 * while the first is still running. An error that tells of a missing account is treated as an
 * answer and passed on to `ZmyAccount`; other errors are only logged.
 */
import { ApiClient } from '../backend/ApiClient';
import { configValue } from '../backend/configValue';
import { container } from '../core/Container';
import { debugLog } from '../core/debugLog';
import { Live } from '../core/Live';
import { type DataMap, StoreData } from '../core/StoreData';
import { fieldsOf, textOf } from '../core/values/fieldReaders';
import { isAboutMissingAccount } from './moneyAccount/isAboutMissingAccount';
import { ZmyAccount } from './moneyAccount/ZmyAccount';
import { areProfilesKnown, lineProfile, moneyProfile } from './profiles';

/** The line whose answer is on its way. */
const awaited = new Live('profilesAwaited', textOf);

/**
 * Asks, where the operator wants it, how the customer is filed at each of the two companies, until that is known for the
 * line in use. Never fails.
 */
export async function checkCustomerProfiles(): Promise<void> {
  const storeData = container.get(StoreData);
  const { ownNumber: msisdn } = storeData;
  const isWanted = configValue('ENABLED_CHECK_CUSTOMER_PROFIL', 'boolean', false);
  // A function rather than a stored result, because it is asked again after the request, when the
  // mark may have changed.
  const isAwaited = () => awaited.in(storeData) === msisdn;
  if (!isWanted || areProfilesKnown.in(storeData) || isAwaited()) return;
  awaited.set(storeData, msisdn);
  try {
    const answer = fieldsOf(
      await container.get(ApiClient).postJson('/profil/get-client-profils', { msisdn }),
    );
    await storeData.keepForCustomer({
      ...lineProfile.as(textOf(fieldsOf(answer.inProfil).message) ?? null),
      ...moneyProfile.as(moneyProfileOf(answer)),
    });
  } catch (error) {
    debugLog('The profiles are unknown', error);
    // Other failures store nothing, so a later call can ask again.
    if (!isAboutMissingAccount(error)) return;
    await storeData.keepForCustomer({ ...lineProfile.as(null), ...moneyProfile.as(null) });
    await container.get(ZmyAccount).setHasNotZmy(true);
  } finally {
    // Clears only its own mark: if a call for line B has replaced A's mark meanwhile, the end of
    // A's call leaves B's in place.
    if (isAwaited()) awaited.set(storeData, null);
  }
}

/**
 * Null unless `isZmyClient` is exactly true. The merchant flag counts in either place: with
 * `isZmyClient` true and `isMarchand` true only at the top level of the answer, the result is the
 * `USER_MARCHAND` setting.
 */
function moneyProfileOf(answer: DataMap): string | null {
  const { isZmyClient, isMarchand } = fieldsOf(answer.ZmyProfilResult);
  if (isZmyClient !== true) return null;
  return isMarchand === true || answer.isMarchand === true
    ? configValue('USER_MARCHAND', 'text', 'CHANNEL')
    : configValue('USER_NORMAL', 'text', 'SUBSCRIBER');
}
