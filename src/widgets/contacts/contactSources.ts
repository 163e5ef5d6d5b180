import type { CountryEntry } from '../../backend/config/parseCorridors';
import type { DataMap } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import type { FavoriteItem } from '../favorites/FavoriteItem';
import { contactData, type DeviceContactData } from './ContactData';
import { corridorForNumber, homeCorridor } from './corridors';

const MOST_RECENTS = 3;

export function recentContactsFrom(favorites: readonly FavoriteItem[]): DeviceContactData[] {
  return favorites.slice(0, MOST_RECENTS).map(({ name, value, extra }) => {
    const textOf = (key: string) => (typeof extra?.[key] === 'string' ? extra[key] : undefined);
    return contactData({
      msisdn: value,
      name,
      initials: textOf('initials'),
      initial: textOf('initial'),
      country: textOf('country'),
      countryName: textOf('countryName'),
    });
  });
}

/** The lines that the customer has attached to the account; without such a list, the signed-in one. */
export function ownNumberContacts({ msisdn, userData }: DataMap): DeviceContactData[] {
  const attached = (userData as { numbers?: unknown } | null | undefined)?.numbers;
  if (Array.isArray(attached)) {
    return attached.map((number) => contactData({ msisdn: String(number), name: '', showName: false }));
  }
  if (!msisdn) return [];
  const name = translate('BUY_FORFAIT_AND_DATA.MY_SELF');
  return [contactData({ msisdn: String(msisdn), name, showName: false })];
}

/** What was typed, taken for a number of the chosen country, or of the one that its first digits name. */
export function typedNumberSuggestion(
  typed: string,
  countryCode?: string,
  corridors?: readonly CountryEntry[],
): DeviceContactData {
  const isAbroad = Boolean(countryCode) && countryCode !== homeCorridor.initial;
  const { initial, country, countryName } = isAbroad
    ? (corridors?.find((entry) => entry.initial === countryCode) ?? homeCorridor)
    : corridorForNumber(typed, corridors);
  return contactData({ msisdn: typed, name: typed, showName: false, initial, country, countryName });
}
