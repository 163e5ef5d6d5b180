/*
 * Reads one kind of bar code from the widths along a line. The opening star gives the size of a
 * module, `readSigns` then matches sign after sign, and their indexes become letters.
 */
import type { BarKind } from './BarKind';
import { readSigns } from './readSigns';
import { thinOrWide } from './signs';
import { areAbout, isQuiet, widthOf } from './widths';

/** Each with its bars and gaps: 1 stands for a wide one. The star begins and ends the code. */
const SIGNS = new Map(
  [
    '0000110100 1100100001 2001100001 3101100000 4000110001 5100110000 6001110000 7000100101 8100100100',
    '9001100100 A100001001 B001001001 C101001000 D000011001 E100011000 F001011000 G000001101 H100001100',
    'I001001100 J000011100 K100000011 L001000011 M101000010 N000010011 O100010010 P001010010 Q000000111',
    'R100000110 S001000110 T000010110 U110000001 V011000001 W111000000 X010010001 Y110010000 Z011010000',
    '-010000101 .110000100 _011000100 $010101000 /010100010 +010001010 %000101010 *010010100',
  ]
    .join(' ')
    .split(' ')
    .map((sign) => [sign[0]!.replace('_', ' '), thinOrWide(sign.slice(1))]),
);
/**
 * Keeps the map's order, as `SHAPES` does, so that the index of a shape finds its letter.
 */
const LETTERS = [...SIGNS.keys()];
const SHAPES = [...SIGNS.values()];
const STAR = SIGNS.get('*')!;

/** The codes of files, devices and some cards. */
export const code39: BarKind = {
  lines: 4,
  read(widths, first) {
    const module = widthOf(widths, first, STAR.length) / widthOf(STAR, 0, STAR.length);
    if (!isQuiet(widths[first - 1], module) || !areAbout(widths, first, STAR, module)) return undefined;
    const signs = readSigns(widths, first, { signs: SHAPES, between: 1, after: 0 }, module);
    const text = signs?.map((sign) => LETTERS[sign]).join('') ?? '';
    // No signs leave an empty text, which fails here too. `*CLUB 4711*` gives `CLUB 4711`; `*AB*`
    // is too short, and a star in between is refused.
    return /^\*([^*]{3,})\*$/.exec(text)?.[1];
  },
};
