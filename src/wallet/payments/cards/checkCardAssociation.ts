import { ApiClient } from '../../../backend/ApiClient';
import { container } from '../../../core/Container';
import { fieldsOf, isTrue } from '../../../core/values/fieldReaders';
import { confirmCard } from './confirmCard';

/** Asks the customer about a payment card that waits for a yes. Fails when nobody knows whether one does. */
export async function checkCardAssociation(): Promise<void> {
  const answer = await container.get(ApiClient).getJson('/userId/shouldConfirmCardAssociation');
  if (isTrue(fieldsOf(answer).message)) await confirmCard();
}
