import { ApiClient } from '../../../backend/ApiClient';
import { container } from '../../../core/Container';
import { fieldsOf, isTrue } from '../../../core/values/fieldReaders';

/** Whether a payment card waits for the customer's yes. Fails when nobody knows. */
export async function isCardWaiting(): Promise<boolean> {
  const answer = await container.get(ApiClient).getJson('/userId/shouldConfirmCardAssociation');
  const { message = answer } = fieldsOf(answer);
  if (!/^(true|false)$/i.test(String(message))) throw new TypeError('The answer is neither a yes nor a no');
  return isTrue(message);
}
