import type { Fields } from '../../../core/values/fieldReaders';
import { readKinds } from './readKinds';

/** Whatever the shop sells: things, and digital services and events too. */
export interface PhysicalShop {
  id: number;
  name: string;
  /** Formatted text. */
  description: string;
  /** As `imageFromSource` takes it. */
  image: string;
  /** "PHYSICAL", "SVA" for a digital service, "TICKET" for an event, or a kind that is newer than this app. */
  typeProduct: string;
  price?: number;
  /** Takes the price's place while the product is on `promo`. */
  promoprice?: number;
  promo?: boolean;
  newBrand?: boolean;
  category?: string;
  categoryId?: number;
  /** Its name, or the key of one. */
  superCategory?: string;
  superCategoryId?: number;
  /** The company that sells it. */
  partner?: string;
  /** Who sells it in the partner's place, if not "PARTNER". */
  livreur?: string;
  /** When and where an event takes place. */
  dateTicket?: string;
  lieu?: string;
}

/** A row without an id is of no use: its page could not be opened. */
export function readPhysicalShop(row: Fields): PhysicalShop | undefined {
  const product = readKinds(row, {
    id: 'number',
    name: 'text',
    description: 'text',
    image: 'text',
    typeProduct: 'text',
    price: 'number',
    promoprice: 'number',
    promo: 'flag',
    newBrand: 'flag',
    superCategory: 'text',
    superCategoryId: 'number',
    livreur: 'text',
    dateTicket: 'text',
    lieu: 'text',
  });
  const category = readKinds(row.category ?? {}, { id: 'integer', label: 'text' });
  const partner = readKinds(row.partner ?? {}, { companyName: 'text' });
  if (product?.id === undefined || !category || !partner) return undefined;
  return {
    ...product,
    id: product.id,
    name: product.name ?? '',
    description: product.description ?? '',
    image: product.image ?? '',
    typeProduct: product.typeProduct ?? '',
    category: category.label,
    categoryId: category.id,
    partner: partner.companyName,
  };
}

/** What one costs now; nothing while its price is open. */
export function priceOf({ promo, promoprice, price }: PhysicalShop): number | undefined {
  return (promo ? promoprice : undefined) ?? price;
}

const SOLD_IN_PASSES = ['SVA', 'TICKET'];

/** What a shelf may promise. Services and events are sold in passes with prices of their own: 0 here says nothing. */
export function shelfPriceOf(product: PhysicalShop): number | undefined {
  const price = priceOf(product);
  return price === 0 && SOLD_IN_PASSES.includes(product.typeProduct) ? undefined : price;
}

export function sellerOf({ livreur, partner }: PhysicalShop): string | undefined {
  return livreur === 'PARTNER' ? partner : (livreur ?? partner);
}
