import { ApiClient } from '../../backend/ApiClient';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';

/** Tells the back end who is about to unblock an account. Its answer changes nothing on the page. */
export async function checkInscription(): Promise<void> {
  const { ownNumber: msisdn } = container.get(StoreData);
  try {
    await container.get(ApiClient).getJson('/zmy/self/check-inscription', { query: { msisdn } });
  } catch (error) {
    debugLog('The inscription was not checked; the page does without', error);
  }
}
