import { type Fields, numberOf } from '../../core/values/fieldReaders';
import { roundDecimal } from '../../core/values/roundDecimal';
import type { GeoPoint } from '../../platform/position';
import { currentLocaleTag } from '../format/currentLocaleTag';
import { moneyStyle } from '../format/writeMoney';

const EARTH_RADIUS_KM = 6371;

/** Nothing lies beyond the poles, and whoever goes on eastwards comes back from the west. */
export function geoPoint(lat: number, lng: number): GeoPoint {
  const isOnMap = lng >= -180 && lng < 180;
  return {
    lat: Math.min(Math.max(lat, -90), 90),
    lng: isOnMap ? lng : ((((lng + 180) % 360) + 360) % 360) - 180,
  };
}

/** Where a record lies. Zeros stand for a place that the back end knows by its address only. */
export function pointOf({ latitude, longitude }: Fields): GeoPoint | undefined {
  const [lat, lng] = [numberOf(latitude) ?? 0, numberOf(longitude) ?? 0];
  return lat || lng ? geoPoint(lat, lng) : undefined;
}

/** As back ends write it: "-24.65,25.91". */
export function readGeoPoint(text: string): GeoPoint | undefined {
  const [lat, lng, ...rest] = text.split(',').map(numberOf);
  return lat === undefined || lng === undefined || rest.length ? undefined : geoPoint(lat, lng);
}

/** As the maps service takes it: "-24.65,25.0". */
export function writeGeoPoint({ lat, lng }: GeoPoint): string {
  return [lat, lng].map((degrees) => (Number.isInteger(degrees) ? degrees.toFixed(1) : degrees)).join(',');
}

/** As the crow flies. */
export function distanceKm(from: GeoPoint, to: GeoPoint): number {
  const radians = (degrees: number) => (degrees * Math.PI) / 180;
  const half = (one: number, other: number) => Math.sin(radians(other - one) / 2) ** 2;
  const across = Math.cos(radians(from.lat)) * Math.cos(radians(to.lat)) * half(from.lng, to.lng);
  const chord = half(from.lat, to.lat) + across;
  return 2 * EARTH_RADIUS_KM * Math.atan2(Math.sqrt(chord), Math.sqrt(1 - chord));
}

/** "1.2 km" */
export function formatDistanceKm(from: GeoPoint, to: GeoPoint): string {
  const { decimalSign } = moneyStyle(currentLocaleTag());
  return `${roundDecimal(distanceKm(from, to), 1).replace('.', decimalSign)}\u00a0km`;
}
