import type { BarKind } from './BarKind';
import { readSigns } from './readSigns';
import { signsOf } from './signs';
import { areAbout, isQuiet, widthOf } from './widths';

const SIGNS = signsOf(
  [
    '212222 222122 222221 121223 121322 131222 122213 122312 132212 221213 221312 231212 112232 122132 122231',
    '113222 123122 123221 223211 221132 221231 213212 223112 312131 311222 321122 321221 312212 322112 322211',
    '212123 212321 232121 111323 131123 131321 112313 132113 132311 211313 231113 231311 112133 112331 132131',
    '113123 113321 133121 313121 211331 231131 213113 213311 213131 311123 311321 331121 312113 312311 332111',
    '314111 221411 431111 111224 111422 121124 121421 141122 141221 112214 112412 122114 122411 142112 142211',
    '241211 221114 413111 241112 134111 111242 121142 121241 114212 124112 124211 411212 421112 421211 212141',
    '214121 412121 111143 111341 131141 114113 114311 411113 411311 113141 114131 311141 411131 211412 211214',
    '211232 233111',
  ].join(' '),
);
/** What the signs that are no letters mean. */
const [SHIFT, TO_C, TO_B, TO_A, SEPARATOR, START_A, STOP] = [98, 99, 100, 101, 102, 103, 106];
type Table = 'A' | 'B' | 'C';

/** The codes of bills and parcels, and of cards with letters. */
export const code128: BarKind = {
  lines: 2,
  read(widths, first) {
    const module = widthOf(widths, first, 6) / 11;
    // All three signs that can stand first begin like this.
    const isStart = isQuiet(widths[first - 1], module) && areAbout(widths, first, [2, 1, 1], module);
    if (!isStart) return undefined;
    // One more bar ends it.
    const signs = readSigns(widths, first, { signs: SIGNS, after: 1 }, module);
    return signs?.pop() === STOP ? textOf(signs) : undefined;
  },
};

function textOf(signs: readonly number[]): string | undefined {
  const [start = 0, ...values] = signs;
  const check = values.pop();
  const total = values.reduce((sum, value, index) => sum + value * (index + 1), start);
  if (start < START_A || total % 103 !== check) return undefined;
  let table = 'ABC'[start - START_A] as Table;
  let next: Table | undefined;
  let text = '';
  for (const [index, value] of values.entries()) {
    const now = next ?? table;
    next = undefined;
    if (value === SEPARATOR) text += index ? '\u001d' : '';
    else if (now === 'C' && value < TO_B) text += String(value).padStart(2, '0');
    else if (value < 96) text += letterOf(value, now);
    else if (value === SHIFT && now !== 'C') next = now === 'A' ? 'B' : 'A';
    else if (value === TO_C) table = 'C';
    else if (value === TO_B && now !== 'B') table = 'B';
    else if (value === TO_A && now !== 'A') table = 'A';
    // The others are orders to the reader, or letters of other alphabets.
    else return undefined;
  }
  return text;
}

/** Table A has control characters in the place of small letters. */
function letterOf(value: number, table: Table): string {
  return String.fromCharCode(table === 'A' && value >= 64 ? value - 64 : value + 32);
}
