import { addMoney } from '../../../core/values/addMoney';
import { type Fields, fieldsOf, numberOf } from '../../../core/values/fieldReaders';
import { type PhysicalShop, priceOf, readPhysicalShop } from '../products/PhysicalShop';

/** A line of a cart or an order. */
export interface OrderItem {
  id: number;
  quantity: number;
  product: PhysicalShop;
  /** The cart that it belongs to. */
  cardId?: number;
}

export function readOrderItem(row: Fields): OrderItem | undefined {
  const id = numberOf(row.id);
  const quantity = numberOf(row.quantity);
  if (id === undefined || quantity === undefined) return undefined;
  const product = readPhysicalShop(fieldsOf(row.product)) ?? UNREADABLE;
  return { id, quantity, product, cardId: numberOf(fieldsOf(row.card).id) };
}

/** Stays in sight, so that nobody orders it unseen: without a price it can only be taken out. */
const UNREADABLE: PhysicalShop = { id: 0, name: '?', description: '', image: '', typeProduct: '' };

export function cartArticleCount(lines: readonly OrderItem[]): number {
  return lines.reduce((sum, { quantity }) => sum + quantity, 0);
}

/** Nothing while the price of a line is open. */
export function cartTotal(lines: readonly OrderItem[]): number | undefined {
  const amounts = lines.map(({ product, quantity }) => (priceOf(product) ?? Number.NaN) * quantity);
  return amounts.some(Number.isNaN) ? undefined : addMoney(...amounts);
}
