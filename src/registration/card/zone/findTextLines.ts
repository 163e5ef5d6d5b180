import { Curve } from './Curve';
import type { Spot } from './findSpots';

export interface Point {
  x: number;
  y: number;
}

/** A line of print whose letters stand at equal distances, as typewriters set them. */
export class TextLine {
  /** How many letters have room between the first spot and the last. */
  length: number;
  #x: Curve;
  #y: Curve;

  constructor(
    readonly spots: readonly Spot[],
    /** The place of each spot on the line: where no spot was found, one is left out. */
    readonly places: readonly number[],
    /** From one letter to the next, in pixels. */
    readonly pitch: number,
    /** The share of the spots that stand where they should. */
    readonly evenness: number,
  ) {
    this.length = places.at(-1)! + 1;
    [this.#x, this.#y] = curvesThrough(places, spots);
  }

  /** The middle of a place, also of one before the first spot or between two. */
  at(place: number): Point {
    return { x: this.#x.at(place), y: this.#y.at(place) };
  }

  /** The way from one letter to the next, around a place. */
  stepAt(place: number): Point {
    const [before, after] = [this.at(place - 0.5), this.at(place + 0.5)];
    return { x: after.x - before.x, y: after.y - before.y };
  }

  /** Lays the line anew, through letters that have been recognised. */
  layThrough(places: readonly number[], middles: readonly Point[], length: number): void {
    [this.#x, this.#y] = curvesThrough(places, middles);
    this.length = length;
  }
}

function curvesThrough(places: readonly number[], middles: readonly Point[]): [Curve, Curve] {
  const bend = places.length > 15 ? 2 : 1;
  const [xs, ys] = [middles.map(({ x }) => x), middles.map(({ y }) => y)];
  return [Curve.through(places, xs, 2), Curve.through(places, ys, bend)];
}

interface Piece {
  spots: Spot[];
  places: number[];
  pitch: number;
  height: number;
  evenness: number;
}

/** Lines long enough to be one of a machine-readable zone. */
export function findTextLines(spots: readonly Spot[]): TextLine[] {
  const pieces = joinPieces(chainSpots(spots).flatMap((chain) => pieceOf(chain) ?? []));
  return pieces
    .filter(({ places }) => places.at(-1)! >= 13 && places.at(-1)! <= 51)
    .map((piece) => new TextLine(piece.spots, piece.places, piece.pitch, piece.evenness));
}

/** Spots that follow one another from left to right, each the nearest neighbour of the next. */
function chainSpots(spots: readonly Spot[]): Spot[][] {
  const sorted = [...spots].sort((one, other) => one.x - other.x);
  const next = new Map<Spot, Spot>();
  for (const [index, spot] of sorted.entries()) {
    const follower = nearestFollower(spot, sorted, index + 1);
    if (follower) next.set(spot, follower);
  }
  const previous = new Map<Spot, Spot>();
  for (const [spot, follower] of next) {
    const rival = previous.get(follower);
    if (!rival || rival.x < spot.x) previous.set(follower, spot);
  }
  const chains: Spot[][] = [];
  for (const first of sorted) {
    if (previous.has(first)) continue;
    const chain: Spot[] = [];
    let spot: Spot | undefined = first;
    while (spot) {
      chain.push(spot);
      const follower = next.get(spot);
      spot = follower && previous.get(follower) === spot ? follower : undefined;
    }
    chains.push(chain);
  }
  return chains;
}

function nearestFollower(spot: Spot, sorted: readonly Spot[], from: number): Spot | undefined {
  let nearest: Spot | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (let index = from; index < sorted.length; index++) {
    const other = sorted[index]!;
    const height = Math.max(spot.height, other.height);
    const [right, down] = [other.x - spot.x, Math.abs(other.y - spot.y)];
    if (right > height * 2.6) break;
    const isBeside = right >= height * 0.45 && down <= height * 0.45 + right * 0.1;
    const isAlike = Math.min(spot.height, other.height) >= height * 0.55;
    const distance = right + 3 * down;
    if (!isBeside || !isAlike || distance >= least) continue;
    least = distance;
    nearest = other;
  }
  return nearest;
}

/** Nothing for spots at uneven distances: other print, or no print at all. */
function pieceOf(spots: Spot[]): Piece | undefined {
  if (spots.length < 5) return undefined;
  const steps = spots.slice(1).map((spot, index) => spot.x - spots[index]!.x);
  const pitch = median(steps);
  const height = median(spots.map((spot) => spot.height));
  const places = [0];
  for (const step of steps) places.push(places.at(-1)! + Math.max(1, Math.round(step / pitch)));
  const isEven = (step: number) => Math.abs(step / pitch - Math.round(step / pitch)) < 0.2;
  const evenness = steps.filter(isEven).length / steps.length;
  const isPrint = evenness > 0.6 && pitch > height * 0.7 && pitch < height * 2;
  return isPrint ? { spots, places, pitch, height, evenness } : undefined;
}

/** Puts together what a stain or a glaring spot has parted. */
function joinPieces(pieces: readonly Piece[]): Piece[] {
  const joined: Piece[] = [];
  for (const piece of [...pieces].sort((one, other) => one.spots[0]!.x - other.spots[0]!.x)) {
    const start = joined.find((earlier) => isContinuedBy(earlier, piece));
    if (!start) {
      joined.push(piece);
      continue;
    }
    const shift = start.places.at(-1)! + gapBetween(start, piece);
    start.places.push(...piece.places.map((place) => place + shift));
    start.spots.push(...piece.spots);
  }
  return joined;
}

function isContinuedBy(start: Piece, piece: Piece): boolean {
  const gap = gapBetween(start, piece);
  const length = start.places.at(-1)! + gap + piece.places.at(-1)! + 1;
  if (gap < 1 || gap > 9 || length > 47 || Math.abs(start.pitch / piece.pitch - 1) > 0.12) return false;
  const [end, first] = [start.spots.at(-1)!, piece.spots[0]!];
  const xs = start.spots.map(({ x }) => x - end.x);
  const direction = Curve.through(
    xs,
    start.spots.map(({ y }) => y),
    1,
  );
  return Math.abs(direction.at(first.x - end.x) - first.y) <= start.height * 0.7;
}

function gapBetween(start: Piece, piece: Piece): number {
  return Math.round((piece.spots[0]!.x - start.spots.at(-1)!.x) / start.pitch);
}

function median(numbers: readonly number[]): number {
  return [...numbers].sort((one, other) => one - other)[numbers.length >> 1]!;
}
