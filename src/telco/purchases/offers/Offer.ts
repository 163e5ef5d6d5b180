import { translate } from '../../../core/translations/translate';
import { numberOf, textOf } from '../../../core/values/fieldReaders';
import type { IconName } from '../../../widgets/icons/AppIcon';
import type { Fact } from './PickCards';
import type { ServiceNode } from './ServiceNode';

interface ContentLook {
  /** The first of these fields that is there tells how much. */
  fields: readonly string[];
  icon: IconName;
  /** Follows a bare number. */
  unit?: string;
  /** The key of what has to be known about it. */
  note?: string;
}

/** What a bundle may hold. */
const CONTENTS = {
  name: { fields: ['name'], icon: 'yondo-quibo' },
  voice: { fields: ['voice'], icon: 'suivi-conso-voice' },
  voiceElsewhere: {
    fields: ['voice_out'],
    icon: 'suivi-conso-voice',
    note: 'BUY_FORFAIT_AND_DATA.OTHER_NETWORKS',
  },
  data: { fields: ['data', 'quantity'], icon: 'internet-mobile' },
  moreData: { fields: ['data_out'], icon: 'internet-mobile', note: 'BUY_FORFAIT_AND_DATA.ON_TOP' },
  sms: { fields: ['sms'], icon: 'suivi_conso_sms', unit: 'SMS' },
  /** Some passes are described in the field for calls. */
  description: { fields: ['voice'], icon: 'internet-mobile' },
} satisfies Record<string, ContentLook>;

export type ContentKind = keyof typeof CONTENTS;

/** A bundle as its card shows it, and as it is paid. */
export interface Offer {
  node: ServiceNode;
  price: number;
  /** The same as the back end wrote it. */
  priceText: string;
  /** "7 days" */
  validity: string;
  ipp: string;
}

/** Where a node has its price: in the field of that name, or in the one for what is charged. */
export type PricedBy = 'price' | 'amount';

/** Nothing for a node without a price or a purchase code: nobody could buy it. */
export function readOffer(node: ServiceNode, pricedBy: PricedBy): Offer | undefined {
  const { data, title, ipp } = node;
  // Where no field says what is charged, some titles do; others are names.
  const prices = pricedBy === 'price' ? [data.price] : [data.amount, title, data.price];
  const priceText = prices.map(textOf).find(amountOf);
  const price = amountOf(priceText);
  if (!priceText || !price || !ipp) return undefined;
  return { node, price, priceText, ipp, validity: validityOf(node) };
}

function amountOf(text: string | undefined): number | undefined {
  return numberOf(text?.replace(/\s/g, ''));
}

function validityOf(node: ServiceNode): string {
  return [textOf(node.data.validity), validityUnit(node)].filter(Boolean).join(' ');
}

/** "day" or "days", in the customer's language. */
export function validityUnit({ data }: ServiceNode): string | undefined {
  const unit = textOf(data.validity_type);
  // The operator may write "1" and "DAYS".
  const one = textOf(data.validity) === '1' && unit?.replace(/S$/, '');
  return unit && translate(one || unit, { fallbackKey: unit });
}

/** "5 Go, 100 min, 20 min (autres réseaux), 30 jours" */
export function describeOffer(offer: Offer, kinds: readonly ContentKind[]): string {
  const contents = kinds.map((kind) => {
    const { text, note } = contentOf(offer, kind);
    return text && note ? `${text} (${note})` : text;
  });
  return [...contents, offer.validity].filter(Boolean).join(', ');
}

export function contentOf({ node }: Offer, kind: ContentKind): Fact {
  const { fields, icon, unit, note }: ContentLook = CONTENTS[kind];
  const text = fields.map((field) => textOf(node.data[field])).find(Boolean);
  return {
    icon,
    text: unit && /^\d+$/.test(text ?? '') ? `${text} ${unit}` : text,
    note: note && translate(note),
  };
}
