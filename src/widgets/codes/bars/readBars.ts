import { readLine } from './readLine';

/** In degrees. Bars may stand or lie, and nobody holds them quite straight. */
const DIRECTIONS = [0, 90, 12, -12, 102, 78];
/** Between two lines, in pixels. */
const APART = 24;
/** So many pixels on each side of a line are taken together with it: what they don't share is noise. */
const BESIDE = 3;

/** Each picture is read as it is, then with less noise, then as if it were in focus. */
const FILTERS: readonly ((shades: Float32Array) => Float32Array)[] = [
  (shades) => shades,
  (shades) => blend(blend(shades, 1, 0.25), 1, 0.25),
  (shades) => blend(shades, 3, -0.6),
];

/**
 * The text of a bar code in a square picture. One line that crosses all bars is enough to read it, but several have to
 * agree: a wrong number may be somebody else's.
 */
export function readBars(picture: ImageData): string | undefined {
  let bundles = DIRECTIONS.map((direction) => [...linesAcross(picture, direction)]);
  for (const filter of FILTERS) {
    bundles = bundles.map((lines) => lines.map(filter));
    for (const lines of bundles) {
      const text = agreedText(lines);
      if (text) return text;
    }
  }
  return undefined;
}

function agreedText(lines: readonly Float32Array[]): string | undefined {
  const counts = new Map<string, number>();
  for (const line of lines) {
    const code = readLine(line);
    if (!code) continue;
    const count = (counts.get(code.text) ?? 0) + 1;
    if (count === code.kind.lines) return code.text;
    counts.set(code.text, count);
  }
  return undefined;
}

/** Gives each place a share of those at some distance before and behind it; a negative one makes edges steeper. */
function blend(shades: Float32Array, distance: number, share: number): Float32Array {
  const blended = new Float32Array(shades.length);
  for (let place = 0; place < shades.length; place++) {
    const shade = shades[place]!;
    const beside = (shades[place - distance] ?? shade) + (shades[place + distance] ?? shade);
    blended[place] = (1 - 2 * share) * shade + share * beside;
  }
  return blended;
}

function* linesAcross({ data, width }: ImageData, degrees: number): Generator<Float32Array> {
  const right = Math.cos((degrees * Math.PI) / 180);
  const down = Math.sin((degrees * Math.PI) / 180);
  const half = width / 2;
  const isWithin = (place: number) => place >= BESIDE && place < width - BESIDE;
  for (let distance = APART - half; distance < half; distance += APART) {
    const shades = new Float32Array(width);
    let length = 0;
    for (let along = -half; along < half; along++) {
      const x = half + along * right - distance * down;
      const y = half + along * down + distance * right;
      if (!isWithin(x) || !isWithin(y)) continue;
      let total = 0;
      for (let beside = -BESIDE; beside <= BESIDE; beside++) {
        const pixel = Math.trunc(y + beside * right) * width + Math.trunc(x - beside * down);
        // Green alone tells light from dark as well as all colours do.
        total += data[4 * pixel + 1]!;
      }
      shades[length++] = total / (2 * BESIDE + 1);
    }
    yield shades.subarray(0, length);
  }
}
