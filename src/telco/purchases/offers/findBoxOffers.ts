import { ApiClient } from '../../../backend/ApiClient';
import { ApiError } from '../../../backend/ApiError';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { translate } from '../../../core/translations/translate';
import { fieldsOf, textOf } from '../../../core/values/fieldReaders';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { fetchServicesByTag, type ServiceNode } from './ServiceNode';

/** What a box at home may have, which depends on its type; or the text that says why nothing. */
export async function findBoxOffers(box: string, tags: string): Promise<readonly ServiceNode[] | string> {
  const api = container.get(ApiClient);
  try {
    const nodes = await whileWaiting(async () => {
      const query = { box: 'NETTORA', client: box };
      const { type } = fieldsOf(await api.getJson('/cbw/home-internet/client', { query }));
      return fetchServicesByTag(api, tags + (textOf(type) ?? ''));
    });
    return nodes.length ? nodes : translate('SERVICES_NAME.NO_PACKAGES');
  } catch (error) {
    debugLog('The offers for a box could not be loaded', error);
    // Without an answer nobody has said that the number is wrong.
    const isUnanswered = error instanceof ApiError && error.status === 0;
    return isUnanswered ? error.message : translate('HOME_INTERNET.NUMBER_NOT_ALLOWED');
  }
}
