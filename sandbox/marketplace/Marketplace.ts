import { fillShop } from './demoVisitors';
import { PRODUCTS, type Product } from './products';
import type { ShopOrder } from './ShopOrder';
import type { ShopTicket } from './ShopTicket';

export interface CartLine {
  id: number;
  product: Product;
  quantity: number;
}

export interface Subscription {
  id: number;
  product: Product;
  passId: number;
  /** In milliseconds; some services take their time. */
  startsAt: number;
}

export type Kept = { id: number } & Record<string, unknown>;

/** What one customer has in the shop. */
class ShopVisitor {
  cart: CartLine[] = [];
  /** The newest first. */
  favorites: Product[] = [];
  subscriptions: Subscription[] = [];
  /** Where orders may go, and whom to call there: as the app has sent them. */
  addresses: Kept[] = [];
  numbers: Kept[] = [];
  /** The newest first. */
  orders: ShopOrder[] = [];
  tickets: ShopTicket[] = [];
  /** Those of others, let in at the door. */
  checkedTickets: ShopTicket[] = [];
}

const USUAL_STOCK = 20;

/** What the shop remembers. */
export class Marketplace {
  readonly stock = new Map(PRODUCTS.map((product) => [product, product.article.stock ?? USUAL_STOCK]));
  #visitors = new Map<string, ShopVisitor>();
  #lastId = 0;

  constructor(now: number) {
    fillShop(this, now);
  }

  get visitors(): ShopVisitor[] {
    return [...this.#visitors.values()];
  }

  visitor(msisdn: string): ShopVisitor {
    const visitor = this.#visitors.get(msisdn) ?? new ShopVisitor();
    this.#visitors.set(msisdn, visitor);
    return visitor;
  }

  /** Television and games ask before they let anybody in. */
  hasSubscribed(msisdn: string, service: Product | undefined, now: number): boolean {
    return this.visitor(msisdn).subscriptions.some(
      ({ product, startsAt }) => product === service && startsAt <= now,
    );
  }

  newId(): number {
    this.#lastId += 1;
    return this.#lastId;
  }
}

export function findProduct(id: unknown): Product | undefined {
  return PRODUCTS.find((product) => product.id === Number(id));
}
