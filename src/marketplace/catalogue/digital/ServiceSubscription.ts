import { type Fields, isTrue, numberOf, textOf } from '../../../core/values/fieldReaders';

/** A digital service that the customer has. */
export interface ServiceSubscription {
  /** 0 while nobody has said yet whether it is booked. */
  id: number;
  productId?: number;
  passId?: number;
  offerId?: number;
  productName: string;
  productImage: string;
  category?: string;
  /** It is paid again and again, until the customer ends it. */
  instantBilling: boolean;
}

export function readServiceSubscription(row: Fields): ServiceSubscription | undefined {
  const id = numberOf(row.id);
  if (id === undefined) return undefined;
  return {
    id,
    productId: numberOf(row.productId),
    passId: numberOf(row.passId),
    offerId: numberOf(row.offerId),
    productName: textOf(row.productName) ?? '',
    productImage: textOf(row.productImage) ?? '',
    category: textOf(row.category),
    instantBilling: isTrue(row.instantBilling),
  };
}
