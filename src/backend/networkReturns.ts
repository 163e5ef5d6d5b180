import { signal } from '@preact/signals';
import { pause } from '../core/values/pause';
import { whenTrue } from '../core/whenTrue';
import { checkInternet } from '../platform/checkInternet';

const FIRST_LOOK_MS = 5000;
const SETTLING_MS = 1000;
/** Longer than any call waits for its answer. */
const QUIET_MS = 2 * 60_000;

/**
 * Grows whenever there is a network again. Phones often say so while nothing gets through, or say nothing at all: what
 * counts is that something is answered after calls that were not.
 */
export const networkReturns = signal(0);

let isLost = false;
/** Since the answer that the next return goes by. */
let isLostAnew = false;
let losses = 0;
let settlingMs = SETTLING_MS;
let lastReturn = 0;
let timer: ReturnType<typeof setTimeout> | undefined;

/** For what nobody looks at. */
export function nextReturn(): Promise<void> {
  const known = networkReturns.peek();
  return whenTrue(() => networkReturns.value > known);
}

/** As far as anybody can tell: what fails now may fail for that. */
export function isNetworkLost(): boolean {
  return isLost || globalThis.navigator?.onLine === false;
}

/** Something has got no answer. */
export function noteLoss(): void {
  isLostAnew = true;
  if (isLost) return;
  if (Date.now() - lastReturn > QUIET_MS) settlingMs = SETTLING_MS;
  isLost = true;
  void lookForNetwork(++losses);
}

/** What fails again after each return may do so for reasons of its own: every time the next one is told later. */
export function noteAnswer(): void {
  if (!isLost || timer) return;
  isLostAnew = false;
  timer = setTimeout(tellReturn, settlingMs);
  settlingMs *= 4;
}

/** The phone has found another one, and something has come by it. */
export function noteNewNetwork(): void {
  isLostAnew = false;
  settlingMs = SETTLING_MS;
  tellReturn();
}

function tellReturn(): void {
  clearTimeout(timer);
  timer = undefined;
  isLost = false;
  lastReturn = Date.now();
  networkReturns.value++;
  if (isLostAnew) noteLoss();
}

/** Whoever only waits sends no call that could be answered. */
async function lookForNetwork(loss: number): Promise<void> {
  const isStillLost = () => isLost && loss === losses;
  for (let pauseMs = FIRST_LOOK_MS; isStillLost(); pauseMs *= 4) {
    await pause(pauseMs);
    if (isStillLost() && (await checkInternet())) noteAnswer();
  }
}
