import { configValue } from '../../backend/configValue';
import type { LiveStateMap } from '../../core/LiveStateMap';
import { roundDecimal } from '../../core/values/roundDecimal';
import { currencySymbol, moneyStyle, writeMoney } from './writeMoney';

export const DEFAULT_CURRENCY = 'BWP';
/** "30,50 P": with one digit it would be read twice. */
const CENTS = 2;

export interface MoneyOptions {
  locale?: string;
  /** Two when absent, or none for a whole sum. */
  decimalDigits?: number;
  /** An ISO 4217 code. */
  currency?: string;
}

export type CurrencySide = { prefix: string } | { suffix: string };

/** Writes amounts as the operator wants them, the same way for as long as the app runs. */
export class AmountFormatter {
  constructor(
    private readonly liveState: LiveStateMap,
    private readonly currentLocaleTag: () => string,
  ) {}

  formatMoney(value: number, options: MoneyOptions = {}): string {
    const { currency = DEFAULT_CURRENCY } = options;
    const longForm = this.#setting('useCurrencyLongFormat', 'USE_CURRENCY_LONG_FORMAT', false);
    return writeMoney(value, {
      locale: options.locale ?? this.currentLocaleTag(),
      currency: longForm ? currency : currencySymbol(currency),
      decimalDigits: options.decimalDigits ?? this.#defaultDecimalDigits(value),
    });
  }

  /** What stands beside an amount field, where the language writes it. It follows a change of the setting at once. */
  currencySide(currency = DEFAULT_CURRENCY): CurrencySide {
    const longForm = configValue('USE_CURRENCY_LONG_FORMAT', 'boolean', false);
    const label = longForm ? currency : currencySymbol(currency);
    return moneyStyle(this.currentLocaleTag()).symbolFirst ? { prefix: label } : { suffix: label };
  }

  #defaultDecimalDigits(value: number): number {
    if (!this.#setting('allowDecimalDigits', 'ALLOW_DECIMAL_DIGITS', true)) return 0;
    return roundDecimal(value, CENTS).endsWith('.00') ? 0 : CENTS;
  }

  /** Remembers what the operator has set, but not a default that only stands in until the setting arrives. */
  #setting(name: string, key: string, defaultValue: boolean): boolean {
    const remembered = this.liveState.getLiveValue<boolean>(name);
    if (remembered !== undefined) return remembered;
    const value = configValue(key, 'boolean');
    if (value !== undefined) this.liveState.putLiveValue(name, value);
    return value ?? defaultValue;
  }
}
