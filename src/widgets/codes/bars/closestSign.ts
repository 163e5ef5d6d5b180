import type { Sign } from './signs';
import { type Widths, widthOf } from './widths';

/** In modules, for each two neighbours: a sign further off is none, and one that isn't closer than the next is unclear. */
const FARTHEST = 0.45;
const AHEAD = 0.4;

/**
 * Which sign begins at a place. Ink that runs and pictures out of focus make all bars wider and all gaps narrower: so two
 * neighbours together count more than each alone.
 */
export function closestSign(widths: Widths, from: number, signs: readonly Sign[]): number | undefined {
  const { length } = signs[0]!;
  const module = widthOf(widths, from, length) / widthOf(signs[0]!, 0, length);
  let [closest, least, next] = [-1, Number.POSITIVE_INFINITY, Number.POSITIVE_INFINITY];
  for (let index = 0; index < signs.length; index++) {
    const sign = signs[index]!;
    let [distance, before] = [0, 0];
    for (let place = 0; place < length && distance < next; place++) {
      const off = widths[from + place]! / module - sign[place]!;
      distance += 0.3 * Math.abs(off) + (place ? Math.abs(off + before) : 0);
      before = off;
    }
    if (distance < least) [closest, least, next] = [index, distance, least];
    else if (distance < next) next = distance;
  }
  return least < FARTHEST * (length - 1) && next - least > AHEAD ? closest : undefined;
}
