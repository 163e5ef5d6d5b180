import type { CountryEntry } from '../../backend/config/parseCorridors';
import { configValue } from '../../backend/configValue';
import { translate } from '../../core/translations/translate';
import { namesCountry } from '../../core/values/phoneNumber';
import { countryName } from '../format/countryName';

export const homeCorridor: CountryEntry = {
  initial: '267',
  countryName: 'Botswana',
  country: 'bw',
  key: 'RUVUZOROR',
  currencies: ['BWP'],
};

const DEFAULT_CORRIDORS: readonly CountryEntry[] = (
  [
    ['233', 'Ghana', 'gh', 'GHS'],
    ['254', 'Kenya', 'ke', 'KES'],
    ['265', 'Malawi', 'mw', 'MWK'],
    ['234', 'Nigeria', 'ng', 'NGN'],
    ['255', 'Tanzania', 'tz', 'TZS'],
    ['256', 'Uganda', 'ug', 'UGX'],
    ['260', 'Zambia', 'zm', 'ZMW'],
    ['263', 'Zimbabwe', 'zw', 'USD'],
  ] as const
).map(([initial, countryName, country, currency]) => ({
  initial,
  countryName,
  country,
  key: `${country.toUpperCase()}TRANS`,
  currencies: [currency],
}));

/** Home, and the countries that money can be sent to. */
export function corridorList(): readonly CountryEntry[] {
  const corridors = configValue('CORRIDORS', 'corridors', DEFAULT_CORRIDORS);
  return [homeCorridor, ...corridors.filter(({ initial }) => initial !== homeCorridor.initial)];
}

/** The country that a number names with its first digits, if it is one of these. */
export function corridorNamedBy(
  number: string,
  corridors: readonly CountryEntry[],
): CountryEntry | undefined {
  return corridors.find(({ initial }) => namesCountry(number, initial));
}

/** The country that a number is dialled into; home for a number without a way in from abroad. */
export function corridorForNumber(
  number: string,
  corridors: readonly CountryEntry[] = [homeCorridor],
): CountryEntry {
  return corridorNamedBy(number, corridors) ?? homeCorridor;
}

export function corridorName({ country, countryName: given }: CountryEntry): string {
  return translate(`COUNTRIES.${country.toUpperCase()}`, { fallbackKey: countryName(country) ?? given });
}
