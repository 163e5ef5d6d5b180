import { parseJson } from '../../../backend/readAnswer';
import { type Fields, fieldsOf, isTrue, numberOf, partsOf, textOf } from '../../../core/values/fieldReaders';

/** Channels that are watched together, free of charge or with a pass. */
export interface TvBucket {
  id: number;
  name: string;
  /** What there is to see, in a few words. */
  keywords?: string;
  imageUrl?: string;
  icon?: string;
  weight: number;
  isFree: boolean;
  /** Nothing while nobody has looked it up. */
  isSubscribed?: boolean;
  /** There is nothing to choose from: its programme opens at once. */
  hasSingleChannel: boolean;
  channels: readonly TvChannel[];
  /** By which the shop knows the pass. */
  passId?: string;
  price?: { amount: number; frequency: string };
}

export interface TvChannel {
  id: number;
  name: string;
  icon?: string;
  streamingUrl?: string;
}

export function readTvBucket(row: Fields): TvBucket | undefined {
  const id = numberOf(row.id);
  const name = textOf(row.name);
  if (id === undefined || !name) return undefined;
  const { amount, frequency } = fieldsOf(row.pass);
  const price = numberOf(amount);
  return {
    id,
    name,
    keywords: textOf(row.keywords),
    imageUrl: textOf(row.imageUrl),
    icon: textOf(row.icon),
    weight: numberOf(row.weight) ?? 0,
    isFree: row.isFree === 'FREE',
    isSubscribed: typeof row.isSubscribe === 'boolean' ? row.isSubscribe : undefined,
    hasSingleChannel: isTrue(row.singleChannel),
    channels: partsOf(row.channels, readChannel),
    passId: textOf(fieldsOf(parseJson(textOf(row.extra) ?? '')).id),
    price: price === undefined ? undefined : { amount: price, frequency: textOf(frequency) ?? '' },
  };
}

function readChannel({ id: code, name, icon, streamingUrl }: Fields): TvChannel | undefined {
  const id = numberOf(code);
  if (id === undefined) return undefined;
  return { id, name: textOf(name) ?? '', icon: textOf(icon), streamingUrl: textOf(streamingUrl) };
}
