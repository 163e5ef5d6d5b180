import { ApiClient } from '../../../backend/ApiClient';
import { isRefusal } from '../../../backend/ApiError';
import { reasonOf } from '../../../backend/reasonOf';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { translate } from '../../../core/translations/translate';
import { fieldsOf, textOf } from '../../../core/values/fieldReaders';
import { whileAsking } from '../../../widgets/wait/whileAsking';
import { fetchServicesByTag, type ServiceNode } from './ServiceNode';

/** What a box at home may have, which depends on its type; or the text that says why nothing. */
export async function findBoxOffers(box: string, tags: string): Promise<readonly ServiceNode[] | string> {
  try {
    return await whileAsking(async () => {
      const type = await findBoxType(box);
      if (type === undefined) return translate('HOME_INTERNET.NUMBER_NOT_ALLOWED');
      const nodes = await fetchServicesByTag(container.get(ApiClient), tags + type);
      return nodes.length ? nodes : translate('SERVICES_NAME.NO_PACKAGES');
    });
  } catch (error) {
    debugLog('The offers for a box could not be loaded', error);
    return reasonOf(error, '', 'ERROR_WITH_EMOJI');
  }
}

/** Nothing for a box that the back end refuses. */
async function findBoxType(box: string): Promise<string | undefined> {
  const query = { box: 'NETTORA', client: box };
  try {
    const answer = await container.get(ApiClient).getJson('/cbw/home-internet/client', { query });
    return textOf(fieldsOf(answer).type) ?? '';
  } catch (error) {
    if (isRefusal(error)) return undefined;
    throw error;
  }
}
