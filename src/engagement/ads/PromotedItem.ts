import type { Fields } from '../../core/values/fieldReaders';

/** What an advertisement, a story or a slide asks to be done when it is tapped. */
export interface PromotedItem {
  title?: string;
  description?: string;
  /** The picture, as `imageFromSource` takes it. */
  media?: string;
  /** The last day on which it holds. */
  endDate?: Date;
  action?: Fields;
  /** "actiontext" names what a tap does. */
  extra?: Fields;
}
