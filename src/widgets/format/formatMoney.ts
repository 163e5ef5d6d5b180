import { container } from '../../core/Container';
import { AmountFormatter, type MoneyOptions } from './AmountFormatter';

/** An amount as people read it: "1 250,50 P". Every amount on screen is written by this. */
export function formatMoney(value: number, options?: MoneyOptions): string {
  return container.get(AmountFormatter).formatMoney(value, options);
}

/** "P" or "BWP", to stand beside an amount field; the sign of another currency when it is asked for. */
export function currencyLabel(currency?: string): string {
  return container.get(AmountFormatter).currencyLabel(currency);
}
