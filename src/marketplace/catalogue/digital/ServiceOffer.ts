import { type Fields, fieldsOf, isTrue, numberOf, readRows, textOf } from '../../../core/values/fieldReaders';
import { type KeyedValue, parseKeyValueList } from '../../../core/values/parseKeyValueList';

/** What a digital service offers. */
export interface ServiceOffer {
  id: number;
  name: string;
  /** Formatted text. */
  description: string;
  /** The partner's page, for customers who have no subscription of their own. */
  link?: string;
  /** Which accounts may pay, as the last look takes it: "ALL" or the code of one. */
  allowWallets: string;
  passes: readonly OfferPass[];
}

/** One way to subscribe. */
export interface OfferPass {
  id: number;
  /** What is paid now; `normalPrice` is that without an offer. */
  price: number;
  normalPrice?: number;
  /** "DAILY", "MONTHLY" and the like; "ONETIME" is paid once, "FREE" never. */
  frequency: string;
  /** Goes back with the subscription, and so does the price, each as the back end has written it. */
  extra: Readonly<Record<string, KeyedValue>>;
}

/** It is no subscription then. */
export function isPaidOnce({ frequency }: OfferPass): boolean {
  return frequency === 'ONETIME';
}

export function readServiceOffer(answer: unknown): ServiceOffer {
  const { offerSva, offerPassSva } = fieldsOf(answer);
  const { id, name, description, link, paymentMethodAllowed } = fieldsOf(offerSva);
  const offerId = numberOf(id);
  // Empty where nothing is paid.
  if (offerId === undefined || typeof paymentMethodAllowed !== 'string')
    throw new TypeError('The offer of a service can’t be read');
  const wallets = paymentMethodAllowed.split('|').filter(Boolean);
  return {
    id: offerId,
    name: textOf(name) ?? '',
    description: textOf(description) ?? '',
    link: textOf(link),
    allowWallets: wallets.length === 1 ? wallets[0]! : 'ALL',
    passes: readRows(offerPassSva ?? [], readOfferPass),
  };
}

/** A pass without a price can't be sold, but it may be free. */
function readOfferPass(row: Fields): OfferPass | undefined {
  const normalPrice = numberOf(row.amount);
  const frequency = textOf(row.frequency)?.toUpperCase() ?? '';
  const isReduced = isTrue(row.promo) && numberOf(row.promoPrice) !== undefined;
  const paid = isReduced ? row.promoPrice : row.amount;
  const price = numberOf(paid) ?? (frequency === 'FREE' ? 0 : undefined);
  if (price === undefined) return undefined;
  return {
    id: numberOf(row.id) ?? 0,
    price,
    normalPrice,
    frequency,
    extra: { ...parseKeyValueList(textOf(row.extra)), amount: textOf(paid) ?? String(price) },
  };
}
