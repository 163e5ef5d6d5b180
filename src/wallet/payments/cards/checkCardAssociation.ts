import { ApiClient } from '../../../backend/ApiClient';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { fieldsOf, isTrue } from '../../../core/values/fieldReaders';
import { confirmCard } from './confirmCard';

/** Asks the customer about a payment card that waits for a yes. */
export async function checkCardAssociation(): Promise<void> {
  try {
    const answer = await container.get(ApiClient).getJson('/userId/shouldConfirmCardAssociation');
    if (isTrue(fieldsOf(answer).message)) await confirmCard();
  } catch (error) {
    debugLog('Nobody knows whether a card waits', error);
  }
}
