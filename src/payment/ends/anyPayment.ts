import { translate } from '../../core/translations/translate';
import type { OpenEnd } from './tellUnknown';

/** For a payment of which nobody can say who was to get how much. */
export function anyPayment(): OpenEnd {
  return { name: '', place: 'TRANSACTIONS', text: translate('PAYMENT.UNKNOWN.ANY') };
}
