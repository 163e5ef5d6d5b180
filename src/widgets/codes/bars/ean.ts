import type { BarKind } from './BarKind';
import { closestSign } from './closestSign';
import { hasCheckDigit } from './hasCheckDigit';
import { signsOf } from './signs';
import { areAbout, isQuiet, type Widths, widthOf } from './widths';

const DIGITS = signsOf('3211 2221 2122 1411 1132 1231 1114 1312 1213 3112');
/** In the left half some are written the other way round. Which ones tells the first of thirteen digits. */
const LEFT_DIGITS = [...DIGITS, ...DIGITS.map((sign) => [...sign].reverse())];
const TURNED = '000000 001011 001101 001110 010011 011001 011100 010101 010110 011010'.split(' ');
const EDGE = [1, 1, 1];
const MIDDLE = [1, 1, 1, 1, 1];

/** The codes of goods, and of many loyalty cards: EAN-13 with six digits in each half, UPC-A among them, and EAN-8 with four. */
function ean(half: 4 | 6, lines: number): BarKind {
  const middle = EDGE.length + 4 * half;
  const right = middle + MIDDLE.length;
  const end = right + 4 * half + EDGE.length;
  return {
    lines,
    read(widths, first) {
      const module = widthOf(widths, first, end) / (14 * half + 11);
      const isWhole =
        isQuiet(widths[first - 1], module) &&
        isQuiet(widths[first + end], module) &&
        areAbout(widths, first, EDGE, module) &&
        areAbout(widths, first + middle, MIDDLE, module) &&
        areAbout(widths, first + end - EDGE.length, EDGE, module);
      if (!isWhole) return undefined;
      const left = readHalf(widths, first + EDGE.length, half, half === 6 ? LEFT_DIGITS : DIGITS);
      const others = left && readHalf(widths, first + right, half, DIGITS);
      if (!left || !others) return undefined;
      const start = TURNED.indexOf(left.turned.padStart(6, '0'));
      // Twelve digits are a UPC-A: nobody prints the 0 before them.
      const text = (start || '') + left.digits + others.digits;
      return start >= 0 && hasCheckDigit(text) ? text : undefined;
    },
  };
}

function readHalf(widths: Widths, from: number, count: number, signs: typeof DIGITS) {
  let [digits, turned] = ['', ''];
  for (let index = 0; index < count; index++) {
    const sign = closestSign(widths, from + 4 * index, signs);
    if (sign === undefined) return undefined;
    digits += sign % 10;
    turned += sign < 10 ? 0 : 1;
  }
  return { digits, turned };
}

export const ean13 = ean(6, 2);
export const ean8 = ean(4, 3);
