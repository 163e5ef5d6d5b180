import { addMoney } from '../../../core/values/addMoney';
import { type Fields, fieldsOf, numberOf } from '../../../core/values/fieldReaders';
import { type PhysicalShop, physicalShopFromJson, priceOf } from '../products/PhysicalShop';

/** A line of a cart or an order. */
export interface Orderitem {
  id: number;
  quantity: number;
  product: PhysicalShop;
  /** The cart that it belongs to. */
  cardId?: number;
}

export function orderItemFromJson(row: Fields): Orderitem | undefined {
  const id = numberOf(row.id);
  const quantity = numberOf(row.quantity);
  const product = physicalShopFromJson(fieldsOf(row.product));
  if (id === undefined || quantity === undefined || !product) return undefined;
  return { id, quantity, product, cardId: numberOf(fieldsOf(row.card).id) };
}

export function cartArticleCount(lines: readonly Orderitem[]): number {
  return lines.reduce((sum, { quantity }) => sum + quantity, 0);
}

/** Nothing while the price of a line is open. */
export function cartTotal(lines: readonly Orderitem[]): number | undefined {
  const amounts = lines.map(({ product, quantity }) => (priceOf(product) ?? Number.NaN) * quantity);
  return amounts.some(Number.isNaN) ? undefined : addMoney(...amounts);
}
