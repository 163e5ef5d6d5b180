import type { Texts } from '../world/Refusal';
import type { Banner, Ground } from './pictures/drawPicture';

/** A department of the shop, as somebody fills it. */
export interface Shelf {
  name: Texts;
  type: 'PHYSICAL' | 'SVA' | 'TICKET';
  /** Its picture: a file of `pictures/drawings/`. */
  drawing: string;
  banner: InBothLanguages<readonly [title: string, line: string]> & Pick<Banner, 'colours'>;
  categories: readonly ShelfCategory[];
}

export interface ShelfCategory {
  name: Texts;
  drawing: string;
  seller: string;
  articles: readonly Article[];
}

type InBothLanguages<T> = Readonly<Record<keyof Texts, T>>;

export interface Article extends InBothLanguages<readonly [name: string, description: string]> {
  /** Others know it by this number. */
  id?: number;
  drawing: string;
  /** Of the thing itself; each of `colours` is a product of its own. */
  colour?: string;
  colours?: readonly string[];
  /** Each size with its price. */
  sizes?: Readonly<Record<string, number>>;
  ground?: Ground;
  /** In pula. */
  price: number;
  promo?: number;
  isNew?: true;
  /** How many there are; 20, when absent. */
  stock?: number;
  service?: DigitalService;
  event?: ShopEvent;
}

export interface DigitalService {
  /** Which accounts may pay: "TELCO" is the airtime. */
  wallets: readonly ('TELCO' | 'ZMY')[];
  /** What a subscription costs, by how often it is paid. */
  passes: Readonly<Partial<Record<Frequency, number | { price: number; promo: number }>>>;
  /** Opens the service: a page of the app, or the partner's. Without one, customers get a code. */
  link?: string;
  startsAfterMinutes?: number;
}

export type Frequency = 'FREE' | 'ONETIME' | 'DAILY' | 'WEEKLY' | 'MONTHLY';

/** It comes again every few weeks, so that there is always one ahead. Weekdays are counted from Sunday, 0. */
export interface EventTime {
  weekday: number;
  everyWeeks: number;
  hour: number;
}

interface ShopEvent {
  /** Absent while the date is open. */
  when?: EventTime;
  place?: Texts;
  tickets: readonly EventTicket[];
}

export interface EventTicket {
  name: Texts;
  price: number;
  /** How many can still be had; 200, when absent. */
  left?: number;
  /** The most that one purchase may take; 5, when absent. */
  most?: number;
}
