import { cornerOf, type LatLng, latLngOf, type Point, placeOf, pointOf } from './streets';

export interface Way {
  points: LatLng[];
  metres: number;
}

const STEP = 1 / 6;
const MOST_STEPS = 400;

/** By car: to the nearest main road, along it, and then down another one. */
export function findWay(from: LatLng, to: LatLng): Way {
  const [startColumn, startRow] = cornerOf(pointOf(from));
  const [endColumn, endRow] = cornerOf(pointOf(to));
  const [row, column] = [Math.round(startRow), Math.round(endColumn)];
  const onWay = [
    ...steps(startColumn, column).map((place) => onRoad(place, (along) => [along, row])),
    ...steps(row, endRow).map((place) => onRoad(place, (along) => [column, along])),
  ];
  const points = [from, ...onWay.map(latLngOf), to];
  return { points, metres: lengthOf(points) };
}

function steps(from: number, to: number): number[] {
  const count = Math.min(Math.ceil(Math.abs(to - from) / STEP), MOST_STEPS);
  return Array.from({ length: count + 1 }, (_, index) => from + ((to - from) * index) / Math.max(count, 1));
}

/** Roads bend from corner to corner, through the place in the middle. */
function onRoad(place: number, cornerAt: (along: number) => Point): Point {
  const start = Math.floor(place);
  const [a, middle, b] = [start, start + 0.5, start + 1].map((along) => placeOf(cornerAt(along)));
  const part = place - start;
  const bend = (axis: 0 | 1) => {
    const control = 2 * middle![axis] - (a![axis] + b![axis]) / 2;
    return (1 - part) ** 2 * a![axis] + 2 * part * (1 - part) * control + part ** 2 * b![axis];
  };
  return [bend(0), bend(1)];
}

function lengthOf(points: readonly LatLng[]): number {
  const METRES_PER_DEGREE = 111_195;
  return points.slice(1).reduce((sum, { lat, lng }, index) => {
    const before = points[index]!;
    const east = (lng - before.lng) * Math.cos((lat * Math.PI) / 180);
    return sum + Math.hypot(lat - before.lat, east) * METRES_PER_DEGREE;
  }, 0);
}

/** As maps services write a line: the steps from point to point, five bits a letter. */
export function packLine(points: readonly LatLng[]): string {
  const last = { lat: 0, lng: 0 };
  return points
    .flatMap((point) =>
      (['lat', 'lng'] as const).map((axis) => {
        const value = Math.round(point[axis] * 1e5);
        const step = value - last[axis];
        last[axis] = value;
        return packValue(step < 0 ? -2 * step - 1 : 2 * step);
      }),
    )
    .join('');
}

function packValue(value: number): string {
  const isLast = value < 32;
  const letter = String.fromCharCode((value % 32) + (isLast ? 0 : 32) + 63);
  return isLast ? letter : letter + packValue(Math.floor(value / 32));
}
