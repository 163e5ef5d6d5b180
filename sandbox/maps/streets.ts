/** A place on the whole map, in pixels of zoom 16. */
export type Point = readonly [left: number, top: number];

export interface LatLng {
  lat: number;
  lng: number;
}

/** Between two main roads. */
export const QUARTER = 640;
const WORLD = 256 * 2 ** 16;

export const ROADS = ['Station Road', 'Market Street', 'Acacia Avenue', 'Mill Road', 'Marula Drive'];

/** Where a corner of the city lies, given by the numbers of its main roads: nothing in a city is drawn with a ruler. */
export function placeOf([column, row]: Point): Point {
  return [
    (column + 0.22 * Math.sin(row * 1.3) + 0.12 * Math.sin(column * 2.1 + row)) * QUARTER,
    (row + 0.2 * Math.sin(column * 1.1) + 0.12 * Math.sin(row * 1.9 - column)) * QUARTER,
  ];
}

/** Between which main roads a place lies. */
export function cornerOf([left, top]: Point): Point {
  let corner: Point = [left / QUARTER, top / QUARTER];
  for (let attempt = 0; attempt < 20; attempt++) {
    const [x, y] = placeOf(corner);
    corner = [corner[0] + (left - x) / QUARTER / 2, corner[1] + (top - y) / QUARTER / 2];
  }
  return corner;
}

export function pointOf({ lat, lng }: LatLng): Point {
  const north = Math.asinh(Math.tan((lat * Math.PI) / 180));
  return [((lng + 180) / 360) * WORLD, ((1 - north / Math.PI) / 2) * WORLD];
}

export function latLngOf([left, top]: Point): LatLng {
  const north = Math.PI * (1 - (2 * top) / WORLD);
  return { lat: (Math.atan(Math.sinh(north)) * 180) / Math.PI, lng: (left / WORLD) * 360 - 180 };
}
