import type { CountryEntry } from '../../../backend/config/parseCorridors';

/** How money gets to somebody: to a money account, to a phone of another network, or into another country. */
export type Road = 'home' | 'otherNetwork' | 'abroad';

/** Who gets the money, once the number has passed its checks. */
export interface Receiver {
  road: Road;
  corridor: CountryEntry;
  /** In national form. */
  msisdn: string;
  /** What the customer calls this person; "" for a number without a name. */
  name: string;
  /** Whose account it is, as the back end knows it; "" unless the operator lets customers see it. */
  ownerName: string;
}

export function shownName({ name, ownerName }: Receiver): string {
  return name || ownerName;
}

/** The number with its country's code, as the texts for numbers take it. */
export function phoneOf({ msisdn, corridor }: Receiver) {
  return { msisdn, initial: corridor.initial };
}
