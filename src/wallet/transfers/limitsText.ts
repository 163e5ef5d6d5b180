import { translate } from '../../core/translations/translate';
import { formatMoney } from '../../widgets/format/formatMoney';

/** The smallest and the largest amount, in the home currency. */
export interface Limits {
  minAmount: number;
  maxAmount: number;
}

export function limitsText(limits: Limits, key = 'BETWEEN'): string {
  return translate(key, {
    params: { MIN: formatMoney(limits.minAmount), MAX: formatMoney(limits.maxAmount) },
  });
}
