import type { OrderItem } from '../../catalogue/cart/OrderItem';
import type { PickedLocation } from '../places/AddressPicker';
import type { CollectPoint } from './CollectPoint';

/** How the customer gets an order, and at which number the shop reaches them. */
export type Delivery<Place = PickedLocation> = { msisdn: string } & (
  | { mode: 'LIVRAISON'; place: Place }
  | { mode: 'AGENCE'; point: CollectPoint }
);

export interface CartOrder {
  delivery: Delivery;
  /** What the products cost. */
  amount: number;
  fees: number;
  lines: readonly OrderItem[];
  /** As the shop knows the customer. */
  clientId: string;
}
