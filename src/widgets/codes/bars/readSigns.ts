import { closestSign } from './closestSign';
import type { Sign } from './signs';
import { isQuiet, type Widths, widthOf } from './widths';

interface Row {
  signs: readonly Sign[];
  /** How many stretches lie between two signs. */
  between?: number;
  /** How many lie between the last sign and the quiet place behind the code. */
  after: number;
}

/** All signs from a place to the end of the code. Each is about as wide as the one before it. */
export function readSigns(widths: Widths, from: number, row: Row, module: number): number[] | undefined {
  const { signs, between = 0, after } = row;
  const { length } = signs[0]!;
  const found: number[] = [];
  let lastWidth = widthOf(widths, from, length);
  for (let place = from; ; place += length + between) {
    const width = widthOf(widths, place, length);
    const isAsWide = Math.abs(width / lastWidth - 1) < 0.15;
    const sign = isAsWide ? closestSign(widths, place, signs) : undefined;
    if (sign === undefined) return undefined;
    found.push(sign);
    if (isQuiet(widths[place + length + after], module)) return found;
    lastWidth = width;
  }
}
