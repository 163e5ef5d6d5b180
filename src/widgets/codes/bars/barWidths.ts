/** Noise makes waves of up to so many shades of grey. */
const FAINTEST = 15;
/** Next to wide bars a thin one is blurred to a faint wave, yet to more than this share of theirs. */
const SHALLOWEST = 0.2;

/**
 * How wide the light and the dark stretches along a line are, in turn, a light one first. An edge lies where the shade is
 * half way between the lightest and the darkest place beside it, so that uneven light does no harm.
 */
export function barWidths(shades: Float32Array): number[] {
  const turns = turningPoints(shades);
  const edges = turns.slice(1).map((turn, index) => edgeBetween(shades, turns[index]!, turn));
  return [...edges, shades.length].map((edge, index) => edge - (edges[index - 1] ?? 0));
}

/** Where the line is lightest and darkest, in turn. */
function turningPoints(shades: Float32Array): number[] {
  const turns: number[] = [];
  let [lightest, darkest, lastWave] = [0, 0, 0];
  let isFalling = true;
  for (let place = 1; place < shades.length; place++) {
    const shade = shades[place]!;
    if (shade > shades[lightest]!) lightest = place;
    if (shade < shades[darkest]!) darkest = place;
    const wave = isFalling ? shades[lightest]! - shade : shade - shades[darkest]!;
    if (wave < Math.max(FAINTEST, lastWave * SHALLOWEST)) continue;
    const turn = isFalling ? lightest : darkest;
    lastWave = Math.abs(shades[turn]! - shades[turns.at(-1) ?? place]!);
    turns.push(turn);
    isFalling = !isFalling;
    if (isFalling) lightest = place;
    else darkest = place;
  }
  turns.push(isFalling ? lightest : darkest);
  return turns;
}

function edgeBetween(shades: Float32Array, from: number, to: number): number {
  const middle = (shades[from]! + shades[to]!) / 2;
  const isFalling = shades[to]! < middle;
  let place = from + 1;
  while (place < to && shades[place]! > middle === isFalling) place++;
  const [before, after] = [shades[place - 1]!, shades[place]!];
  return place - 1 + (middle - before) / (after - before || 1);
}
