import { configValue } from '../../../backend/configValue';
import {
  type AmountSuggestion,
  buildAmountSuggestionChips,
  DEFAULT_SUGGESTED_AMOUNTS,
  suggestedAmounts,
} from '../../../widgets/format/amountSuggestions';
import type { Limits } from '../limitsText';
import type { Road } from '../receiver/Receiver';

/** None abroad, where the quote decides. */
export function limitsOf(road: Road): Limits | undefined {
  if (road === 'abroad') return undefined;
  const [name, minAmount, maxAmount] =
    road === 'home' ? (['P2P', 5, 9500] as const) : (['P2P_TNO', 10_000, 100_000_000] as const);
  return {
    minAmount: configValue(`MONEY_${name}_MIN_AUTHORIZED_AMOUNT`, 'integer', minAmount),
    maxAmount: configValue(`MONEY_${name}_MAX_AUTHORIZED_AMOUNT`, 'integer', maxAmount),
  };
}

const OTHER_NETWORK_AMOUNTS = [10_000, 15_000, 20_000, 50_000, 100_000, 200_000];

export function suggestionsFor(road: Road, currency: string): AmountSuggestion[] {
  const amounts =
    road === 'otherNetwork'
      ? suggestedAmounts('ZMY_TNO_SUGGESTIONS_AMOUNT', OTHER_NETWORK_AMOUNTS)
      : suggestedAmounts('ZMY_SUGGESTIONS_AMOUNT', DEFAULT_SUGGESTED_AMOUNTS);
  return buildAmountSuggestionChips(amounts, { currency });
}
