import type { NeuralModel } from './model/NeuralModel';

/** In shares of the picture's longer side. */
interface Face {
  left: number;
  top: number;
  width: number;
  height: number;
  /** From 0 to 1. */
  likeness: number;
}

/** The model looks at a square of so many pixels. */
const SIDE = 128;

/** It lays two grids over the square, and makes several guesses for each of their cells. */
const GRIDS = [
  { cells: 16, guesses: 2 },
  { cells: 8, guesses: 6 },
];

/** The faces that the model is sure enough of, the likeliest first. */
export function findFaces(model: NeuralModel, picture: ImageBitmap, least = 0.6): Face[] {
  const answers = model.run(squareOf(picture));
  const [likenesses, boxes] = [1, 16].map((length) => answers.find(({ shape }) => shape.at(-1) === length)!);
  const faces: Face[] = [];
  let guess = 0;
  for (const { cells, guesses } of GRIDS) {
    for (let index = 0; index < cells * cells * guesses; index++, guess++) {
      const likeness = 1 / (1 + Math.exp(-likenesses!.data[guess]!));
      if (likeness < least) continue;
      const cell = Math.floor(index / guesses);
      const [x, y, width, height] = [...boxes!.data.subarray(16 * guess, 16 * guess + 4)].map(
        (pixels) => pixels / SIDE,
      ) as [number, number, number, number];
      faces.push({
        left: ((cell % cells) + 0.5) / cells + x - width / 2,
        top: (Math.floor(cell / cells) + 0.5) / cells + y - height / 2,
        width,
        height,
        likeness,
      });
    }
  }
  faces.sort((one, other) => other.likeness - one.likeness);
  return faces.filter((face, index) => !faces.slice(0, index).some((better) => overlap(face, better) > 0.3));
}

/** The whole picture in the middle of a black square, its colours from -1 to 1. */
function squareOf(picture: ImageBitmap): Float32Array {
  const canvas = document.createElement('canvas');
  canvas.width = SIDE;
  canvas.height = SIDE;
  const pen = canvas.getContext('2d', { willReadFrequently: true }) as CanvasRenderingContext2D;
  const scale = SIDE / Math.max(picture.width, picture.height);
  const [width, height] = [picture.width * scale, picture.height * scale];
  pen.fillRect(0, 0, SIDE, SIDE);
  pen.imageSmoothingQuality = 'high';
  pen.drawImage(picture, (SIDE - width) / 2, (SIDE - height) / 2, width, height);
  const { data } = pen.getImageData(0, 0, SIDE, SIDE);
  const colours = data.filter((_, index) => index % 4 !== 3);
  return Float32Array.from(colours, (colour) => colour / 127.5 - 1);
}

/** The share that two faces have in common: several guesses mean the same one. */
function overlap(one: Face, other: Face): number {
  const common = (start: 'left' | 'top', length: 'width' | 'height') =>
    Math.max(
      0,
      Math.min(one[start] + one[length], other[start] + other[length]) - Math.max(one[start], other[start]),
    );
  const shared = common('left', 'width') * common('top', 'height');
  return shared / (one.width * one.height + other.width * other.height - shared);
}
