import { ApiClient } from '../../../backend/ApiClient';
import { container } from '../../../core/Container';
import { fieldsOf, isTrue } from '../../../core/values/fieldReaders';

/** Whether a payment card waits for the customer's yes. Fails when nobody knows. */
export async function isCardWaiting(): Promise<boolean> {
  const answer = await container.get(ApiClient).getJson('/userId/shouldConfirmCardAssociation');
  return isTrue(fieldsOf(answer).message);
}
