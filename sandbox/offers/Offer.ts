import type { ServiceId } from '../../src/catalogue/services/builtInServices';
import type { Contents } from '../world/Allowances';
import type { Texts } from '../world/Refusal';

/** Something that customers buy for a phone line. */
export interface Offer {
  price: number;
  /** What a loan costs on top. */
  fee?: number;
  days: number;
  gives: Contents;
  /** Fields of its own, or in place of those that follow from the rest. */
  more?: Readonly<Record<string, Texts | string>>;
}

/** Offers that belong together, such as those for a week or for a country. */
export interface Group {
  name: Texts | string;
  members: readonly (Group | Offer)[];
}

/**
 * How many purchase codes an offer has, and how its text joins them: one for all, one by who pays, or one by who pays
 * and for whom.
 */
type CodeStyle = 'one' | '_' | '__' | '__|';

/** All offers of one kind. The app finds them by the tags. */
export interface Family {
  tags: string;
  /** The app's service that sells them. */
  soldBy: ServiceId;
  codes: CodeStyle;
  members: readonly (Group | Offer)[];
}

export const offer = (price: number, days: number, gives: Contents, more?: Offer['more']): Offer => ({
  price,
  days,
  gives,
  more,
});

export const group = (name: Texts | string, members: Group['members']): Group => ({ name, members });

/** Countries with the same prices. */
export const zone = (name: Texts, countries: readonly Texts[], offers: readonly Offer[]): Group =>
  group(
    name,
    countries.map((country) => group(country, offers)),
  );
