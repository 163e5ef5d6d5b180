import type { ApiClient } from '../../backend/ApiClient';
import { isRefusal } from '../../backend/ApiError';
import { debugLog } from '../../core/debugLog';
import { fieldsOf, isRecord, textOf, textsOf } from '../../core/values/fieldReaders';
import { readUserProfile, type UserProfile } from '../UserProfile';

/** The customer's record. It may name some of the lines. */
export async function fetchFullData(api: ApiClient, msisdn: string): Promise<UserProfile> {
  const query = { msisdn, offerInfo: 'Y', fiberInfo: 'NO' };
  const record = await api.getJson('/customers/full-data', { query });
  const { info, class: itsClass } = fieldsOf(record);
  if (!isRecord(info) && !textOf(itsClass)) throw new TypeError('The answer is no record');
  return readUserProfile(record);
}

/** All lines of the customer's; null where the back end has none to tell, and nothing when no answer came. */
export async function fetchAttachedNumbers(api: ApiClient): Promise<string[] | null | undefined> {
  try {
    const numbers = await api.getJson('/customers/attached-numbers');
    return Array.isArray(numbers) ? textsOf(numbers) : null;
  } catch (error) {
    debugLog('The numbers of the record itself are shown', error);
    return isRefusal(error) ? null : undefined;
  }
}
