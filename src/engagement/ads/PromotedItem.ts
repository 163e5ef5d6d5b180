import type { Fields } from '../../core/values/fieldReaders';

/** Where advertisements stand, and how many of them. */
export interface AdPlace {
  count: number;
  tag: string;
}

/** What an advertisement, a story or a slide asks to be done when it is tapped. */
export interface PromotedItem {
  title?: string;
  description?: string;
  /** The picture, as `imageFromSource` takes it. */
  media?: string;
  /** What `media` is, such as "image" or "video". One that doesn't say is a picture. */
  type?: string;
  /** The last day on which it holds. */
  endDate?: Date;
  action?: Fields;
  /** "actiontext" names what a tap does. */
  extra?: Fields;
  /** Of an advertisement: there it can be read again. */
  place?: AdPlace;
}
