import { container } from '../../core/Container';
import { AmountFormatter, type CurrencySide, type MoneyOptions } from './AmountFormatter';

/** An amount as people read it: "1 250,50 P". Every amount on screen is written by this. */
export function formatMoney(value: number, options?: MoneyOptions): string {
  return container.get(AmountFormatter).formatMoney(value, options);
}

/** "P" or "BWP", for the side of an amount field where it belongs; the sign of another currency when it is asked for. */
export function currencySide(currency?: string): CurrencySide {
  return container.get(AmountFormatter).currencySide(currency);
}
