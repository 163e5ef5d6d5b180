import { configValue } from '../../../backend/configValue';
import type { AmountLimits } from '../../../payment/amount/AmountEntry';
import { suggestedAmounts } from '../../../widgets/format/amountSuggestions';
import type { Road } from './checkReceiver';

/** None abroad, where the quote decides. For other networks those of home hold, unless the operator sets others. */
export function limitsOf(road: Road): AmountLimits | undefined {
  if (road === 'abroad') return undefined;
  const minAmount = configValue('MONEY_P2P_MIN_AUTHORIZED_AMOUNT', 'integer', 5);
  const maxAmount = configValue('MONEY_P2P_MAX_AUTHORIZED_AMOUNT', 'integer', 9500);
  if (road === 'home') return { minAmount, maxAmount };
  return {
    minAmount: configValue('MONEY_P2P_TNO_MIN_AUTHORIZED_AMOUNT', 'integer', minAmount),
    maxAmount: configValue('MONEY_P2P_TNO_MAX_AUTHORIZED_AMOUNT', 'integer', maxAmount),
  };
}

export function suggestionsFor(road: Road): readonly number[] {
  const atHome = suggestedAmounts('ZMY_SUGGESTIONS_AMOUNT');
  return road === 'otherNetwork' ? suggestedAmounts('ZMY_TNO_SUGGESTIONS_AMOUNT', atHome) : atHome;
}
