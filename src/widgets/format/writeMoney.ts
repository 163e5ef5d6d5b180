import { roundDecimal } from '../../core/values/roundDecimal';

const NARROW_BLANK = '\u202f';
const FIXED_BLANK = '\u00a0';

interface MoneyStyle {
  groupSeparator: string;
  decimalSign: string;
  symbolFirst: boolean;
}

/** Written down here because browsers disagree with each other, and with the operator, on signs and blanks. */
const STYLES: Readonly<Record<string, MoneyStyle>> = {
  fr: { groupSeparator: NARROW_BLANK, decimalSign: ',', symbolFirst: false },
  en: { groupSeparator: ',', decimalSign: '.', symbolFirst: true },
};

const SYMBOLS: Readonly<Record<string, string>> = {
  BWP: 'P',
  EUR: '€',
  GBP: '£',
  KES: 'Ksh',
  NGN: '₦',
  TZS: 'TSh',
  USD: '$',
  XAF: 'FCFA',
  XOF: 'CFA',
  ZAR: 'R',
};

interface MoneyText {
  /** Such as "fr_BW"; only the language counts. */
  locale?: string;
  /** A code or a symbol, written as it is. */
  currency: string;
  decimalDigits: number;
}

/** "1 250,50 P" in French, "P1,250.50" in English and everywhere else. */
export function writeMoney(value: number, { locale = '', currency, decimalDigits }: MoneyText): string {
  const style = moneyStyle(locale);
  const [whole = '', fraction = ''] = roundDecimal(Math.abs(value), decimalDigits).split('.');
  const hidesFraction = !style.symbolFirst && /^0*$/.test(fraction);
  const grouped = groupThousands(whole, locale);
  const amount = fraction && !hidesFraction ? grouped + style.decimalSign + fraction : grouped;
  const sign = value < 0 && /[1-9]/.test(whole + fraction) ? '-' : '';
  return sign + (style.symbolFirst ? currency + amount : amount + FIXED_BLANK + currency);
}

/** "12 500" in French, "12,500" in English. */
export function groupThousands(digits: string, locale: string): string {
  return digits.replace(/\B(?=(\d{3})+$)/g, moneyStyle(locale).groupSeparator);
}

/** A currency's short sign; its code where it has none. */
export function currencySymbol(code: string): string {
  return SYMBOLS[code] ?? code;
}

/** How a language writes amounts; only the first two letters of "fr_BW" count. */
export function moneyStyle(locale: string): MoneyStyle {
  return STYLES[locale.slice(0, 2).toLowerCase()] ?? STYLES.en!;
}
