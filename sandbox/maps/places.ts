import { normalizeSearchText, searchMatcher } from '../../src/core/values/searchText';
import type { LatLng } from './streets';

interface NamedPlace extends LatLng {
  name: string;
  /** By which people look for it, too. */
  otherName?: string;
  town: string;
}

/** What people look for by name. */
const PLACES: readonly NamedPlace[] = [
  { name: 'Main Mall', town: 'Gaborone', lat: -24.6571, lng: 25.9119 },
  { name: 'Gaborone Station', town: 'Gaborone', lat: -24.6584, lng: 25.9086 },
  { name: 'River Walk', town: 'Gaborone', lat: -24.6762, lng: 25.9362 },
  { name: 'Game City', town: 'Gaborone', lat: -24.6871, lng: 25.8781 },
  { name: 'National Stadium', town: 'Gaborone', lat: -24.6621, lng: 25.9311 },
  { name: 'Broadhurst Library', town: 'Gaborone', lat: -24.6286, lng: 25.9286 },
  { name: 'Tlokweng Market', town: 'Tlokweng', lat: -24.6689, lng: 25.9703 },
  { name: 'Mogoditshane School', town: 'Mogoditshane', lat: -24.6279, lng: 25.8661 },
  { name: 'Nzano Centre', town: 'Francistown', lat: -21.17, lng: 27.5079 },
  { name: 'Maun Airport', otherName: 'aéroport', town: 'Maun', lat: -19.9726, lng: 23.4311 },
];

/** Those whose names or town hold the text. */
export function findPlaces(text: string): NamedPlace[] {
  const matches = searchMatcher(text);
  return PLACES.filter((place) => matches(describePlace(place), place.otherName ?? ''));
}

/** The place that an address speaks of. */
export function placeIn(address: string): NamedPlace | undefined {
  const words = normalizeSearchText(address);
  return PLACES.find(({ name }) => words.includes(normalizeSearchText(name)));
}

export function describePlace({ name, town }: NamedPlace): string {
  return `${name}, ${town}, Botswana`;
}

/** The place itself says where it is. */
export function placeId({ lat, lng }: LatLng): string {
  return `${lat},${lng}`;
}
