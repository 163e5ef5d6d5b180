import { translate } from '../../../core/translations/translate';
import { formatMoney } from '../../../widgets/format/formatMoney';

/** Nobody has to wonder whether "0 P" is meant. */
export function moneyOrFree(amount: number): string {
  return amount > 0 ? formatMoney(amount) : translate('MARKETPLACE.FREE');
}
