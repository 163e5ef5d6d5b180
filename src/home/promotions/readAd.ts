import { type Fields, textOf } from '../../core/values/fieldReaders';
import type { PromotedItem } from '../../engagement/ads/PromotedItem';
import { readPromotedItem } from '../../engagement/ads/readPromotedItem';

/** Advertisements that are no picture have no place on home. */
export function readAd(row: Fields): PromotedItem | undefined {
  const ad = readPromotedItem(row);
  return ad.media && !/^(video|text|audio)$/i.test(textOf(row.type) ?? '') ? ad : undefined;
}
