import { readPromotedItem } from '../../engagement/ads/readPromotedItem';
import type { PromotedItem } from '../../widgets/promotions/performItemActions';

/** Advertisements that are no picture have no place on home. */
export function readAd(row: unknown): PromotedItem | undefined {
  const { type } = (row ?? {}) as { type?: unknown };
  const ad = readPromotedItem(row);
  return ad.media && !/^(video|text|audio)$/i.test(String(type)) ? ad : undefined;
}
