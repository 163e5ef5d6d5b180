import { type ReadonlySignal, signal } from '@preact/signals';
import { whenTrue } from '../core/whenTrue';
import { checkInternet } from '../platform/checkInternet';
import { whenInForeground } from '../platform/foreground';

const FIRST_PAUSE_MS = 2000;
const LONGEST_PAUSE_MS = 30_000;
const LOOK_AGAIN_MS = 10_000;

/** Grows whenever there is a network again: time to ask for what has failed for lack of one, and for nothing else. */
export const networkReturns = signal(0);

/** Grows with whatever is answered. */
const answers = signal(0);

/** Until it is answered, each thing that fails waits for itself: longer each time, since the reason may be its own. */
const pauses = new Map<string | symbol, number>();

let timer: ReturnType<typeof setTimeout> | undefined;
let nextLook = Number.POSITIVE_INFINITY;

/** Phones often say nothing of it, or that all is well: the app finds out by itself when there is a network again. */
export function noteLoss(ofWhat: string | symbol): void {
  const pauseMs = pauses.get(ofWhat) ?? FIRST_PAUSE_MS;
  pauses.set(ofWhat, Math.min(pauseMs * 2, LONGEST_PAUSE_MS));
  lookIn(pauseMs);
}

export function noteAnswer(toWhat: string | symbol): void {
  pauses.delete(toWhat);
  answers.value++;
}

/** The phone has found another one, and something has come by it. */
export function noteNewNetwork(): void {
  pauses.clear();
  networkReturns.value++;
}

/** As far as anybody can tell: what fails now may fail for that. */
export function isNetworkLost(): boolean {
  return nextLook < Number.POSITIVE_INFINITY || globalThis.navigator?.onLine === false;
}

/** For what nobody looks at. */
export function nextReturn(): Promise<void> {
  return nextGrowth(networkReturns);
}

/** Whoever tries again by hand may find a network before the app looks for one. */
export function nextAnswer(): Promise<void> {
  return nextGrowth(answers);
}

function nextGrowth(count: ReadonlySignal<number>): Promise<void> {
  const known = count.peek();
  return whenTrue(() => count.value > known);
}

function lookIn(pauseMs: number): void {
  const at = performance.now() + pauseMs;
  if (at >= nextLook) return;
  nextLook = at;
  clearTimeout(timer);
  timer = setTimeout(look, pauseMs);
}

async function look(): Promise<void> {
  await whenInForeground();
  // What is lost from here on needs a look of its own.
  nextLook = Number.POSITIVE_INFINITY;
  if (await checkInternet()) networkReturns.value++;
  else lookIn(LOOK_AGAIN_MS);
}
