import { type Fields, textOf } from '../../core/values/fieldReaders';

/** What the maps service knows of a spot; the nearest comes first. */
interface Place {
  street: string;
  subLocality: string;
  locality: string;
  subAdministrativeArea: string;
  country: string;
}

export function readPlace(fields: Fields): Place {
  const text = (name: keyof Place) => textOf(fields[name]) ?? '';
  return {
    street: text('street'),
    subLocality: text('subLocality'),
    locality: text('locality'),
    subAdministrativeArea: text('subAdministrativeArea'),
    country: text('country'),
  };
}

/** The address of the nearest place that people would find again, if possible with its quarter. */
export function addressOfPlaces(places: readonly Place[]): string | undefined {
  const named = places.filter(({ street }) => !isCode(street));
  const best = named.find(({ subLocality }) => subLocality) ?? named[0];
  if (!best) return undefined;
  const { street, subLocality, locality, subAdministrativeArea, country } = best;
  return [street, subLocality, locality, subAdministrativeArea, country].filter(Boolean).join(', ');
}

/** Such as "8WFW+3Q", where no street has a name. */
function isCode(street: string): boolean {
  return street.includes('+') || street.startsWith('Unnamed');
}
