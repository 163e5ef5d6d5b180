import { type Fields, textOf } from '../../../core/values/fieldReaders';

/** What the shop has to say above its shelves. */
export interface MarketplaceBanner {
  /** The picture. */
  link?: string;
  /** What the picture says. */
  name?: string;
  /** Where a tap leads. */
  redirectlink?: string;
}

export function readBanner({ link, name, redirectlink }: Fields): MarketplaceBanner {
  return { link: textOf(link), name: textOf(name), redirectlink: textOf(redirectlink) };
}
