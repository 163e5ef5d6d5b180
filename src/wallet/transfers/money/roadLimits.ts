import { configValue } from '../../../backend/configValue';
import type { AmountLimits } from '../../../payment/amount/AmountEntry';
import { suggestedAmounts } from '../../../widgets/format/amountSuggestions';
import type { Road } from './checkReceiver';

/** None abroad, where the quote decides. */
export function limitsOf(road: Road): AmountLimits | undefined {
  if (road === 'abroad') return undefined;
  const [name, minAmount, maxAmount] =
    road === 'home' ? (['P2P', 5, 9500] as const) : (['P2P_TNO', 10_000, 100_000_000] as const);
  return {
    minAmount: configValue(`MONEY_${name}_MIN_AUTHORIZED_AMOUNT`, 'integer', minAmount),
    maxAmount: configValue(`MONEY_${name}_MAX_AUTHORIZED_AMOUNT`, 'integer', maxAmount),
  };
}

const OTHER_NETWORK_AMOUNTS = [10_000, 15_000, 20_000, 50_000, 100_000, 200_000];

export function suggestionsFor(road: Road): readonly number[] {
  return road === 'otherNetwork'
    ? suggestedAmounts('ZMY_TNO_SUGGESTIONS_AMOUNT', OTHER_NETWORK_AMOUNTS)
    : suggestedAmounts('ZMY_SUGGESTIONS_AMOUNT');
}
