import { type Fields, textOf } from '../../../core/values/fieldReaders';

/** What the shop has to say above its shelves. */
export interface MarketplaceBanner {
  /** The picture. */
  link?: string;
  /** Where a tap leads. */
  redirectlink?: string;
}

export function bannerFromJson({ link, redirectlink }: Fields): MarketplaceBanner {
  return { link: textOf(link), redirectlink: textOf(redirectlink) };
}
