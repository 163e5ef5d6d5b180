import { type Fields, fieldsOf, isRecord, textOf } from '../../core/values/fieldReaders';
import type { GeoPoint } from '../../platform/position';

/** A way by road. */
export interface RouteDirections {
  points: readonly GeoPoint[];
  /** In the service's own words, such as "2.4 km" and "6 min"; empty where it says nothing. */
  distance: string;
  duration: string;
}

export function readDirections({ routes }: Fields): RouteDirections {
  const route: unknown = Array.isArray(routes) ? routes[0] : undefined;
  if (!isRecord(route)) throw new TypeError('There is no route');
  const leg = fieldsOf(Array.isArray(route.legs) ? route.legs[0] : undefined);
  return {
    points: unpackLine(String(fieldsOf(route.overview_polyline).points)),
    distance: textOf(fieldsOf(leg.distance).text) ?? '',
    duration: textOf(fieldsOf(leg.duration).text) ?? '',
  };
}

/**
 * Lines come packed into a text: each value is the step from the last point, five bits a letter. No bit shifts here,
 * since they break values of more than 32 bits.
 */
export function unpackLine(packed: string): GeoPoint[] {
  const values: number[] = [];
  let [value, factor] = [0, 1];
  for (const letter of packed) {
    const bits = letter.charCodeAt(0) - 63;
    value += (bits % 32) * factor;
    factor *= 32;
    if (bits >= 32) continue;
    values.push(value % 2 ? -(value + 1) / 2 : value / 2);
    [value, factor] = [0, 1];
  }
  if (factor > 1 || values.length % 2) throw new TypeError('The line breaks off');
  const last = { lat: 0, lng: 0 };
  return Array.from({ length: values.length / 2 }, (_, index) => {
    last.lat += values[2 * index]!;
    last.lng += values[2 * index + 1]!;
    return { lat: last.lat / 1e5, lng: last.lng / 1e5 };
  });
}
