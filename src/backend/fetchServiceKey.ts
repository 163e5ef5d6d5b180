import { container } from '../core/Container';
import { fieldsOf, textOf } from '../core/values/fieldReaders';
import { ApiClient } from './ApiClient';

/**
 * Opens what an outside service keeps of the customer under this id. Only the operator's own back end can make it, and
 * does so for whoever is signed in.
 */
export async function fetchServiceKey(clientId: string): Promise<string> {
  const answer = await container.get(ApiClient).getJson('/batch/generate-key', { query: { clientId } });
  const key = textOf(fieldsOf(answer).hash);
  if (!key) throw new Error('The back end has made no key');
  return key;
}
