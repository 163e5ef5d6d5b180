import type { Purse } from '../world/Ledger';
import type { Product } from './products';

/** An order on its way to a customer, or to where the customer fetches it. */
export interface ShopOrder {
  id: number;
  number: string;
  /** In milliseconds. */
  date: number;
  customer: string;
  /** Whom the agent calls at the door. */
  contact: string;
  address: string;
  latitude: number;
  longitude: number;
  fee: number;
  paidFrom: Purse;
  lines: OrderLine[];
}

export interface OrderLine {
  /** That of the order, and a number of its own. */
  number: string;
  product: Product;
  quantity: number;
  /** For all of them. */
  price: number;
  end?: 'DELIVERED' | 'CANCELED';
}

const MINUTE = 60_000;

/** By itself an order moves on: it is packed, sent, and at last there. */
const ROAD = [
  [10 * MINUTE, 'PENDING'],
  [20 * MINUTE, 'IN_PREPARATION'],
  [24 * 60 * MINUTE, 'IN_DELIVERY'],
] as const;

export const ORDER_STATES = [...ROAD.map(([, state]) => state), 'DELIVERED', 'CANCELED'];

export function statusOf({ date }: ShopOrder, { end }: OrderLine, now: number): string {
  return end ?? ROAD.find(([until]) => now - date < until)?.[1] ?? 'DELIVERED';
}
