import type { CountryEntry } from '../../backend/config/parseCorridors';
import type { DataMap } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { fieldsOf, textOf } from '../../core/values/fieldReaders';
import type { FavoriteItem } from '../favorites/FavoriteItem';
import { contactData, type DeviceContactData } from './ContactData';
import { corridorForNumber, corridorList, corridorNamedBy, homeCorridor } from './corridors';

const MOST_RECENTS = 3;

export function recentContactsFrom(favorites: readonly FavoriteItem[]): DeviceContactData[] {
  return favorites.slice(0, MOST_RECENTS).map(({ name, value, extra }) => {
    // The back end holds some without a country: then their digits say it.
    const { initial, country, countryName } = corridorForNumber(value, corridorList());
    return contactData({
      msisdn: value,
      name,
      initials: textOf(extra?.initials),
      initial: textOf(extra?.initial) ?? initial,
      country: textOf(extra?.country) ?? country,
      countryName: textOf(extra?.countryName) ?? countryName,
    });
  });
}

/** The lines that the customer has attached to the account; without such a list, the signed-in one. */
export function ownNumberContacts({ msisdn, userData }: DataMap): DeviceContactData[] {
  const attached = fieldsOf(userData).numbers;
  const ownNumber = (number: unknown, name: string) =>
    contactData({ msisdn: String(number), name, showName: false, country: homeCorridor.country });
  if (Array.isArray(attached)) return attached.map((number) => ownNumber(number, ''));
  return msisdn ? [ownNumber(msisdn, translate('BUY_FORFAIT_AND_DATA.MY_SELF'))] : [];
}

/** What was typed, taken for a number of the country that its first digits name, else of the chosen one. */
export function typedNumberSuggestion(
  typed: string,
  countryCode?: string,
  corridors: readonly CountryEntry[] = [homeCorridor],
): DeviceContactData {
  const { initial, country, countryName } =
    corridorNamedBy(typed, corridors) ??
    corridors.find((entry) => entry.initial === countryCode) ??
    homeCorridor;
  return contactData({ msisdn: typed, name: typed, showName: false, initial, country, countryName });
}
