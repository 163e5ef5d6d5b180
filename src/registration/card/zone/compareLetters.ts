import type { Point, TextLine } from './findTextLines';
import { type GreyPicture, shadeAt } from './GreyPicture';
import { letterShapes, SHAPE, standardise } from './letterShapes';

/** What stands at one place of a line. */
export interface Likeness {
  /** How much it looks like each letter of the alphabet, up to 1. */
  letters: Float32Array;
  /** Its likeness to the letter that it looks most like. */
  best: number;
  /** Where that letter's middle is. */
  middle: Point;
}

/** The letter may stand so many pixels of its shape beside its place. */
const PLAY = 2;

export function compareLetters(picture: GreyPicture, line: TextLine, place: number): Likeness {
  const middle = line.at(place);
  const step = line.stepAt(place);
  const sample = takeSample(picture, middle, step);
  const likeness: Likeness = { letters: new Float32Array(letterShapes.length).fill(-1), best: -1, middle };
  for (let down = 0; down <= 2 * PLAY; down++) {
    for (let right = 0; right <= 2 * PLAY; right++) {
      const cut = standardise(cutOut(sample, right, down));
      for (let letter = 0; letter < letterShapes.length; letter++) {
        const alike = multiply(cut, letterShapes[letter]!);
        if (alike > likeness.letters[letter]!) likeness.letters[letter] = alike;
        if (alike <= likeness.best) continue;
        likeness.best = alike;
        likeness.middle = along(middle, step, (right - PLAY) / SHAPE.width, (down - PLAY) / SHAPE.width);
      }
    }
  }
  return likeness;
}

const SAMPLE = { width: SHAPE.width + 2 * PLAY, height: SHAPE.height + 2 * PLAY };

/** The picture around a place, straightened and as large as the shapes; ink is light here. */
function takeSample(picture: GreyPicture, middle: Point, step: Point): Float32Array {
  const sample = new Float32Array(SAMPLE.width * SAMPLE.height);
  for (let row = 0; row < SAMPLE.height; row++) {
    for (let column = 0; column < SAMPLE.width; column++) {
      const right = (column - (SAMPLE.width - 1) / 2) / SHAPE.width;
      const down = (row - (SAMPLE.height - 1) / 2) / SHAPE.width;
      const { x, y } = along(middle, step, right, down);
      sample[row * SAMPLE.width + column] = -shadeAt(picture, x, y);
    }
  }
  return sample;
}

/** A point beside another, in steps of the line: to its right, and down from it. */
function along(from: Point, step: Point, right: number, down: number): Point {
  return { x: from.x + right * step.x - down * step.y, y: from.y + right * step.y + down * step.x };
}

const cut = new Float32Array(SHAPE.width * SHAPE.height);

/** Written over at the next call: this runs some ten thousand times for a card. */
function cutOut(sample: Float32Array, left: number, top: number): Float32Array {
  for (let row = 0; row < SHAPE.height; row++) {
    const from = (top + row) * SAMPLE.width + left;
    cut.set(sample.subarray(from, from + SHAPE.width), row * SHAPE.width);
  }
  return cut;
}

function multiply(one: Float32Array, other: Float32Array): number {
  let sum = 0;
  for (let index = 0; index < one.length; index++) sum += one[index]! * other[index]!;
  return sum;
}
