import { currencySymbol, writeMoney } from './writeMoney';

/** Writes amounts of one currency with its short sign, and with as many decimals as that currency has when none are given. */
export function shortCurrencyFormat(
  locale: string,
  currency: string,
  decimalDigits = decimalsOf(currency),
): (value: number) => string {
  return (value) => writeMoney(value, { locale, currency: currencySymbol(currency), decimalDigits });
}

function decimalsOf(currency: string): number {
  const isCode = /^[a-z]{3}$/i.test(currency);
  if (!isCode) return 2;
  return (
    new Intl.NumberFormat('en', { style: 'currency', currency }).resolvedOptions().maximumFractionDigits ?? 2
  );
}
