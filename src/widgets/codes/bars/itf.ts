import type { BarKind } from './BarKind';
import { hasCheckDigit } from './hasCheckDigit';
import { readSigns } from './readSigns';
import { thinOrWide } from './signs';
import { areAbout, isQuiet, widthOf } from './widths';

const DIGITS = '00110 10001 01001 11000 00101 10100 01100 00011 10010 01010'.split(' ');
/** The bars are one digit, the gaps between them the next one. */
const PAIRS = DIGITS.flatMap((bars) =>
  DIGITS.map((gaps) => thinOrWide([...bars].map((bar, index) => bar + gaps[index]!).join(''))),
);
const START = [1, 1, 1, 1];
const END = [2.5, 1, 1];
/** Shorter ones are seen in all kinds of stripes. */
const FEWEST = 3;

/**
 * The codes of cartons, and of some bills and cards. Not all of them have a check digit, but without one a scratch makes
 * another number of them.
 */
export const itf: BarKind = {
  lines: 4,
  read(widths, first) {
    const module = widthOf(widths, first, START.length) / START.length;
    if (!isQuiet(widths[first - 1], module) || !areAbout(widths, first, START, module)) return undefined;
    const begin = first + START.length;
    const pairs = readSigns(widths, begin, { signs: PAIRS, after: END.length }, module);
    if (!pairs || pairs.length < FEWEST) return undefined;
    const text = pairs.map((pair) => String(pair).padStart(2, '0')).join('');
    const isWhole = areAbout(widths, begin + 10 * pairs.length, END, module);
    return isWhole && hasCheckDigit(text) ? text : undefined;
  },
};
