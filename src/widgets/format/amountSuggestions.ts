import { configValue } from '../../backend/configValue';
import type { MoneyOptions } from './AmountFormatter';
import { formatMoney } from './formatMoney';

/** One of the amounts offered beneath an amount field. */
export interface AmountSuggestion {
  label: string;
  value: number;
  /** "card-1" for the first; cards with a picture have its path here. */
  key: string;
}

export const DEFAULT_SUGGESTED_AMOUNTS: readonly number[] = [50, 100, 150, 200, 300, 500];

/** The amounts of a setting such as "ZMY_SUGGESTIONS_AMOUNT"; the defaults when one of them is no whole number. */
export function suggestedAmounts(
  settingKey: string,
  defaults: readonly number[] = DEFAULT_SUGGESTED_AMOUNTS,
): readonly number[] {
  const amounts = configValue(settingKey, 'amounts', defaults);
  return amounts.every((amount) => Number.isSafeInteger(amount)) ? (amounts as number[]) : defaults;
}

export function buildAmountSuggestionChips(
  amounts: readonly number[],
  options?: MoneyOptions,
): AmountSuggestion[] {
  return amounts.map((value, index) => ({
    label: formatMoney(value, options),
    value,
    key: `card-${index + 1}`,
  }));
}
