import type { GreyPicture } from './GreyPicture';

/** A connected dark spot of about a letter's size, by its middle. */
export interface Spot {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** `darkness` is the share of its surroundings' light that a pixel must stay below to count as ink. */
export function findSpots(picture: GreyPicture, darkness: number): Spot[] {
  const { width, height } = picture;
  const isInk = markInk(picture, darkness);
  const spots: Spot[] = [];
  const stack: number[] = [];
  // The border is never ink, so no neighbour lies outside.
  const neighbours = [-width - 1, -width, -width + 1, -1, 1, width - 1, width, width + 1];
  for (let start = 0; start < isInk.length; start++) {
    if (!isInk[start]) continue;
    let [left, right, top, bottom, area] = [width, 0, height, 0, 0];
    isInk[start] = 0;
    stack.push(start);
    while (stack.length) {
      const pixel = stack.pop()!;
      const [x, y] = [pixel % width, Math.trunc(pixel / width)];
      area++;
      left = Math.min(left, x);
      right = Math.max(right, x);
      top = Math.min(top, y);
      bottom = Math.max(bottom, y);
      for (const step of neighbours) {
        if (!isInk[pixel + step]) continue;
        isInk[pixel + step] = 0;
        stack.push(pixel + step);
      }
    }
    const spot = {
      x: (left + right + 1) / 2,
      y: (top + bottom + 1) / 2,
      width: right - left + 1,
      height: bottom - top + 1,
    };
    const isLetter =
      spot.height >= 7 &&
      spot.height <= width / 18 &&
      spot.width >= 2 &&
      spot.width <= spot.height * 1.5 &&
      area >= spot.height * 1.2;
    if (isLetter) spots.push(spot);
  }
  return spots;
}

/** Shadows fall on cards: what counts is how dark a pixel is beside those around it. */
function markInk(picture: GreyPicture, darkness: number): Uint8Array {
  const { width, height } = picture;
  const soft = soften(picture);
  const sums = sumUp(soft, width, height);
  const reach = Math.round(Math.max(width, height) / 64);
  const isInk = new Uint8Array(width * height);
  for (let y = 1; y < height - 1; y++) {
    const [top, bottom] = [Math.max(0, y - reach), Math.min(height, y + reach + 1)];
    const [above, below] = [top * (width + 1), bottom * (width + 1)];
    for (let x = 1; x < width - 1; x++) {
      const [left, right] = [Math.max(0, x - reach), Math.min(width, x + reach + 1)];
      const sum = sums[below + right]! - sums[above + right]! - sums[below + left]! + sums[above + left]!;
      const mean = sum / ((bottom - top) * (right - left));
      if (soft[y * width + x]! < mean * darkness) isInk[y * width + x] = 1;
    }
  }
  return isInk;
}

/** Takes the grain out: each pixel becomes a mean of itself and its neighbours. The border stays black. */
function soften({ pixels, width, height }: GreyPicture): Uint8Array {
  const soft = new Uint8Array(width * height);
  for (let y = 1; y < height - 1; y++) {
    for (let x = 1; x < width - 1; x++) {
      const at = y * width + x;
      const corners =
        pixels[at - width - 1]! + pixels[at - width + 1]! + pixels[at + width - 1]! + pixels[at + width + 1]!;
      const sides = pixels[at - width]! + pixels[at - 1]! + pixels[at + 1]! + pixels[at + width]!;
      soft[at] = (corners + 2 * sides + 4 * pixels[at]!) >> 4;
    }
  }
  return soft;
}

/** The sum of all pixels above and to the left of each place: with four of them, that of any rectangle is at hand. */
function sumUp(pixels: Uint8Array, width: number, height: number): Float64Array {
  const sums = new Float64Array((width + 1) * (height + 1));
  for (let y = 0; y < height; y++) {
    let row = 0;
    for (let x = 0; x < width; x++) {
      row += pixels[y * width + x]!;
      sums[(y + 1) * (width + 1) + x + 1] = sums[y * (width + 1) + x + 1]! + row;
    }
  }
  return sums;
}
