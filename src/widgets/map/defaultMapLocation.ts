import { configValue } from '../../backend/configValue';
import type { GeoPoint } from '../../platform/position';
import { geoPoint } from './geoPoint';

const GABORONE = { lat: -24.653257, lng: 25.906792 };

/** Where maps look as long as nobody knows a better place. */
export function defaultMapLocation(): GeoPoint {
  const { lat, lng } = { ...GABORONE, ...configValue('GMAP_DEFAULT_LOCATION', 'numberMap') };
  return geoPoint(lat, lng);
}
