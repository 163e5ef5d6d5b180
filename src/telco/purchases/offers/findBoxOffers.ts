import { ApiClient } from '../../../backend/ApiClient';
import { isRefusal } from '../../../backend/ApiError';
import { reasonOf } from '../../../backend/reasonOf';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { translate } from '../../../core/translations/translate';
import { fieldsOf, textOf } from '../../../core/values/fieldReaders';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { fetchServicesByTag, type ServiceNode } from './ServiceNode';

/** What a box at home may have, which depends on its type; or the text that says why nothing. */
export async function findBoxOffers(box: string, tags: string): Promise<readonly ServiceNode[] | string> {
  const api = container.get(ApiClient);
  return whileWaiting(async () => {
    const query = { box: 'NETTORA', client: box };
    let type: unknown;
    try {
      ({ type } = fieldsOf(await api.getJson('/cbw/home-internet/client', { query })));
    } catch (error) {
      debugLog('A box was not accepted', error);
      return isRefusal(error)
        ? translate('HOME_INTERNET.NUMBER_NOT_ALLOWED')
        : reasonOf(error, '', 'ERROR_WITH_EMOJI');
    }
    try {
      const nodes = await fetchServicesByTag(api, tags + (textOf(type) ?? ''));
      return nodes.length ? nodes : translate('SERVICES_NAME.NO_PACKAGES');
    } catch (error) {
      debugLog('The offers for a box could not be loaded', error);
      return reasonOf(error, '', 'ERROR_WITH_EMOJI');
    }
  });
}
