import { ApiClient } from '../../../backend/ApiClient';
import { unlessRefused } from '../../../backend/unlessRefused';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { isAppRoute, joinQuery, queryText } from '../../../core/navigation/address';
import { translate } from '../../../core/translations/translate';
import { fieldsOf, textOf } from '../../../core/values/fieldReaders';
import { customOpen } from '../../../widgets/browser/customOpen';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { whileAsking } from '../../../widgets/wait/whileAsking';
import { showAccessSheet } from './showAccessSheet';

interface Subscribed {
  subscriptionId: number;
  offerId: number | undefined;
  /** What the customer knows the service by. */
  name: string;
}

/** Leads into a service: to the partner's page, or to a code for it. Neither is anybody else's business, nor the log's. */
export async function openAccess({ subscriptionId, offerId, name }: Subscribed): Promise<void> {
  const { type, access } = await fetchAccess(subscriptionId);
  if (!access) await showErrorDialog(translate('MARKETPLACE.SVA.RECOVERY_SVA_FAILED'));
  else if (type !== 'link') await showAccessSheet(name, access);
  else await customOpen(isAppRoute(access) ? joinQuery(access, queryText({ offer: offerId })) : access);
}

async function fetchAccess(id: number): Promise<{ type?: unknown; access?: string }> {
  try {
    const api = container.get(ApiClient);
    const { data } = unlessRefused(await whileAsking(() => api.getJson(`/market/sva/access/${id}`)));
    const { type, access } = fieldsOf(data);
    return { type, access: textOf(access) };
  } catch (error) {
    debugLog('A service can’t be reached', error);
    return {};
  }
}
