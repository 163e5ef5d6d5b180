import type { ApiClient } from '../../backend/ApiClient';
import { isRefusal } from '../../backend/ApiError';
import { debugLog } from '../../core/debugLog';
import { fieldsOf, isRecord, textOf, textsOf } from '../../core/values/fieldReaders';
import { inTime } from '../../core/values/inTime';
import { readUserProfile, type UserProfile } from '../UserProfile';

/** For the numbers, once the record is here: without them it still has the customer's name. */
const PATIENCE_MS = 3000;

interface FullData {
  profile: UserProfile;
  /** As `fetchAttachedNumbers` gives them. Without them the record may name some. */
  numbers: readonly string[] | null | undefined;
}

/** The customer's record, and the numbers attached to it. */
export async function fetchFullData(api: ApiClient, msisdn: string): Promise<FullData> {
  const query = { msisdn, offerInfo: 'Y', fiberInfo: 'NO' };
  const numbers = fetchAttachedNumbers(api);
  const record = await api.getJson('/customers/full-data', { query });
  const { info, class: itsClass } = fieldsOf(record);
  if (!isRecord(info) && !textOf(itsClass)) throw new TypeError('The answer is no record');
  return { profile: readUserProfile(record), numbers: await inTime(numbers, PATIENCE_MS) };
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
