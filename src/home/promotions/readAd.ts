import { type Fields, textOf } from '../../core/values/fieldReaders';
import type { AdPlace, PromotedItem } from '../../engagement/ads/PromotedItem';
import { readPromotedItem } from '../../engagement/ads/readPromotedItem';

export const HOME_SLIDES: AdPlace = { count: 6, tag: 'HOME_SLIDES' };

/** Advertisements that are no picture have no place on home. */
export function readAd(row: Fields): PromotedItem | undefined {
  const ad = readPromotedItem(row);
  return ad.media && !/^(video|text|audio)$/i.test(textOf(row.type) ?? '')
    ? { ...ad, place: HOME_SLIDES }
    : undefined;
}
