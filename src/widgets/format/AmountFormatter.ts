import { configValue } from '../../backend/configValue';
import { Live } from '../../core/Live';
import type { StoreData } from '../../core/StoreData';
import { flagOf } from '../../core/values/fieldReaders';
import { roundDecimal } from '../../core/values/roundDecimal';
import { currencySymbol, moneyStyle, writeMoney } from './writeMoney';

const DEFAULT_CURRENCY = 'BWP';
/** "30,50 P": with one digit it would be read twice. */
const CENTS = 2;

/** "BWP" instead of "P". */
const writesCode = new Live('useCurrencyLongFormat', flagOf);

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
    private readonly storeData: Pick<StoreData, 'liveState'>,
    private readonly currentLocaleTag: () => string,
  ) {}

  formatMoney(value: number, options: MoneyOptions = {}): string {
    const { currency = DEFAULT_CURRENCY } = options;
    return writeMoney(value, {
      locale: options.locale ?? this.currentLocaleTag(),
      currency: this.#writesCode ? currency : currencySymbol(currency),
      decimalDigits: options.decimalDigits ?? (roundDecimal(value, CENTS).endsWith('.00') ? 0 : CENTS),
    });
  }

  /** What stands beside an amount field, where the language writes it. It follows a change of the setting at once. */
  currencySide(currency = DEFAULT_CURRENCY): CurrencySide {
    const longForm = configValue('USE_CURRENCY_LONG_FORMAT', 'boolean', false);
    const label = longForm ? currency : currencySymbol(currency);
    return moneyStyle(this.currentLocaleTag()).symbolFirst ? { prefix: label } : { suffix: label };
  }

  /** Remembers what the operator has set, but not a default that only stands in until the setting arrives. */
  get #writesCode(): boolean {
    const remembered = writesCode.in(this.storeData);
    if (remembered !== undefined) return remembered;
    const value = configValue('USE_CURRENCY_LONG_FORMAT', 'boolean');
    if (value !== undefined) writesCode.setQuietly(this.storeData, value);
    return value ?? false;
  }
}
