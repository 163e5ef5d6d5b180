import { ApiClient } from '../../../backend/ApiClient';
import { reasonOf } from '../../../backend/reasonOf';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { translate } from '../../../core/translations/translate';
import { isHomeNumber } from '../../../payment/receiver/homeNumbers';
import { whileAsking } from '../../../widgets/wait/whileAsking';
import { fetchServicesByTag, type ServiceNode } from './ServiceNode';

/** Why a number gets no bundle, whatever there is to buy. */
export function whyNoBundle(msisdn: string): string | undefined {
  return isHomeNumber(msisdn) ? undefined : translate('BUY_FORFAIT_AND_DATA.UNAUTHORIZED_NUMBER');
}

/** What a number may buy of all that has these tags; or the text that says why nothing. */
export async function findOffersFor(msisdn: string, tags: string): Promise<readonly ServiceNode[] | string> {
  const problem = whyNoBundle(msisdn);
  if (problem) return problem;
  try {
    const nodes = await whileAsking(() => fetchServicesByTag(container.get(ApiClient), tags, msisdn));
    return nodes.length ? nodes : translate('BUY_FORFAIT_AND_DATA.NOTHING_FOR_NUMBER');
  } catch (error) {
    debugLog('The offers for a number could not be loaded', error);
    return reasonOf(error, '', 'BUY_FORFAIT_AND_DATA.OFFERS_FAILED');
  }
}
