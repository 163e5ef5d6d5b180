import { type Candidates, settleDoubts } from './checkDigits';
import { compareLetters, type Likeness } from './compareLetters';
import { ALPHABET, type DocumentFormat, SIGNS } from './documentFormats';
import { findSpots } from './findSpots';
import { findTextLines, type TextLine } from './findTextLines';
import { findZoneLines } from './findZoneLines';
import { type GreyPicture, quarterTurn } from './GreyPicture';

export interface Zone {
  format: DocumentFormat;
  lines: readonly string[];
  /** Names have no check digit: false when one of their letters could as well be another. */
  hasClearNames: boolean;
}

/** The ink of a good print, and that of a pale one. */
const DARKNESSES = [0.86, 0.93];
const CLEAR_LEAD = 0.015;

/**
 * Reads the machine-readable zone of an identity card or passport, however the picture lies. Nothing when there is
 * none, or when its check digits don't agree with what was read.
 *
 * The zone is printed in one typeface with letters at equal distances. So: find lines of evenly spaced spots, cut them
 * into places, compare each place with pictures of all letters, and let the check digits settle close calls.
 */
export function readZone(picture: GreyPicture): Zone | undefined {
  let turned = picture;
  for (let turn = 0; turn < 4; turn++, turned = quarterTurn(turned)) {
    for (const darkness of DARKNESSES) {
      const zone = readUpright(turned, darkness);
      if (zone) return zone;
    }
  }
  return undefined;
}

function readUpright(picture: GreyPicture, darkness: number): Zone | undefined {
  const found = findZoneLines(findTextLines(findSpots(picture, darkness)));
  if (!found) return undefined;
  const { format } = found;
  const read = found.lines.map((line, index) => readLine(picture, line, format.lines[index]!));
  const likeness = read.reduce((sum, line) => sum + line.likeness, 0) / read.length;
  if (likeness < 0.8) return undefined;
  const candidates = read.map((line) => line.candidates);
  const letters = settleDoubts(candidates, format.checks);
  if (!letters) return undefined;
  const names = candidates[format.fields.names[0]]!;
  return {
    format,
    lines: letters.map((line) => line.join('')),
    hasClearNames: names.every(([best, next]) => best!.likeness - next!.likeness > CLEAR_LEAD),
  };
}

/** `signs` says what may stand at each place of the line. */
function readLine(
  picture: GreyPicture,
  line: TextLine,
  signs: string,
): { candidates: Candidates[]; likeness: number } {
  const { places: rough } = bestStretch(picture, line, signs);
  layAnew(line, rough);
  const { places, likeness } = bestStretch(picture, line, signs);
  const candidates = places.map((place, index) => candidatesFor(place, signs[index]!));
  return { candidates, likeness: likeness / signs.length };
}

/** The first spots of a line may have been missed, or stains taken for more: where do its letters fit best? */
function bestStretch(picture: GreyPicture, line: TextLine, signs: string) {
  const first = -2 + Math.min(0, line.length - signs.length);
  const places: Likeness[] = [];
  for (let place = first; place < Math.max(line.length, signs.length) + 2; place++) {
    places.push(compareLetters(picture, line, place));
  }
  let best = { start: 0, likeness: -1 };
  for (let start = 0; start + signs.length <= places.length; start++) {
    let likeness = 0;
    for (let index = 0; index < signs.length; index++) {
      likeness += bestOf(places[start + index]!, signs[index]!);
    }
    if (likeness > best.likeness) best = { start, likeness };
  }
  const { start, likeness } = best;
  return { places: places.slice(start, start + signs.length), likeness };
}

function bestOf({ letters }: Likeness, sign: string): number {
  let best = -1;
  for (const letter of SIGNS[sign]!) best = Math.max(best, letters[ALPHABET.indexOf(letter)]!);
  return best;
}

/** Through the middles of the letters that were recognised, counted from where the line really starts. */
function layAnew(line: TextLine, places: readonly Likeness[]): void {
  const sure = [...places.entries()].filter(([, { best }]) => best >= 0.7);
  if (sure.length < 8) return;
  line.layThrough(
    sure.map(([index]) => index),
    sure.map(([, { middle }]) => middle),
    places.length,
  );
}

/** A letter O has to beat the digit 0 clearly. */
function candidatesFor({ letters }: Likeness, sign: string): Candidates {
  return [...SIGNS[sign]!]
    .map((letter) => {
      const handicap = letter === 'O' && sign === 'x' ? 0.03 : 0;
      return { letter, likeness: letters[ALPHABET.indexOf(letter)]! - handicap };
    })
    .sort((one, other) => other.likeness - one.likeness);
}
