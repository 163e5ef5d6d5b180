import { ApiClient } from '../backend/ApiClient';
import { configValue } from '../backend/configValue';
import { container } from '../core/Container';
import { debugLog } from '../core/debugLog';
import { type DataMap, StoreData } from '../core/StoreData';
import { fieldsOf, textOf } from '../core/values/fieldReaders';
import { isAboutMissingAccount } from './moneyAccount/isAboutMissingAccount';
import { ZmyAccount } from './moneyAccount/ZmyAccount';
import { lineProfile, moneyProfile } from './profiles';

/** Asks, where the operator wants it, how the customer is filed at each of the two companies. */
export async function checkCustomerProfiles(msisdn: string): Promise<void> {
  if (!configValue('ENABLED_CHECK_CUSTOMER_PROFIL', 'boolean', false)) return;
  try {
    const answer = fieldsOf(
      await container.get(ApiClient).postJson('/profil/get-client-profils', { msisdn }),
    );
    await container.get(StoreData).keepForCustomer({
      ...lineProfile.as(textOf(fieldsOf(answer.inProfil).message) ?? null),
      ...moneyProfile.as(moneyProfileOf(answer)),
    });
  } catch (error) {
    debugLog('The profiles are unknown', error);
    if (isAboutMissingAccount(error)) await container.get(ZmyAccount).setHasNotZmy(true);
  }
}

function moneyProfileOf(answer: DataMap): string | null {
  const { isZmyClient, isMarchand } = fieldsOf(answer.ZmyProfilResult);
  if (isZmyClient !== true) return null;
  return isMarchand === true || answer.isMarchand === true
    ? configValue('USER_MARCHAND', 'text', 'CHANNEL')
    : configValue('USER_NORMAL', 'text', 'SUBSCRIBER');
}
