import type { CountryEntry } from '../../backend/config/parseCorridors';
import { translate } from '../../core/translations/translate';
import { textOf } from '../../core/values/fieldReaders';
import { nationalNumber } from '../../core/values/phoneNumber';
import type { FavoriteItem } from '../favorites/FavoriteItem';
import { contactData, type DeviceContactData } from './ContactData';
import { corridorForNumber, corridorList, corridorNamedBy, homeCorridor } from './corridors';
import { numberTest } from './deviceContacts';
import { personName } from './personName';

type NumberOnly = Pick<DeviceContactData, 'msisdn'>;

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

/**
 * Those of the customer's lines that fit the pattern: a box at home takes no airtime. The signed-in one comes first, and
 * is the customer's own; somebody else in the family may use the others, and is called as among the `known` people.
 */
export function ownNumberContacts(
  [signedIn, ...others]: readonly string[],
  pattern: string,
  known: readonly DeviceContactData[] = [],
): DeviceContactData[] {
  const { country } = homeCorridor;
  const line = (msisdn: string, name: string) => contactData({ msisdn, name, country });
  const own = signedIn ? [line(signedIn, translate('BUY_FORFAIT_AND_DATA.MY_SELF'))] : [];
  const further = others.map((msisdn) => {
    const user = known.find((each) => isSameNumber(each, { msisdn }) && personName(each));
    // Only this list calls it so: a receipt has its number.
    return user
      ? line(msisdn, user.name)
      : { ...line(msisdn, ''), displayName: translate('CONTACT_WRAPPER.MY_OTHER_LINE') };
  });
  const fits = numberTest(pattern);
  return [...own, ...further].filter(({ msisdn }) => fits(msisdn));
}

export function isSameNumber(one: NumberOnly, other: NumberOnly): boolean {
  return nationalNumber(one.msisdn) === nationalNumber(other.msisdn);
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
