import { effect } from '@preact/signals';
import { oneAtATime } from '../core/oneAtATime';
import { pause } from '../core/values/pause';
import { dismissNetworkBanner, networkBanner, showNetworkBanner } from './networkBanner';
import { isNetworkLost, nextAnswer, nextReturn } from './networkReturns';

const PERIOD = 30_000;
const TOLERATED = 12;
/** On a bad network some calls are answered all the same: only a while without a loss tells that it is over. */
const QUIET = 4000;

let lostCalls = 0;
let lastLossAt = 0;

export function noteLostCall(): void {
  lostCalls += 1;
  lastLossAt = performance.now();
}

/**
 * The back end has answered, or the phone has changed its network: unless a call got lost after `since`, those before count
 * no more. What needs a restart needs it all the same.
 */
export function endNetworkTrouble(since = performance.now()): void {
  if (lastLossAt > since) return;
  lostCalls = 0;
  if (isNetworkBlamed()) dismissNetworkBanner();
}

/**
 * The banner comes when more than 12 calls got lost in 30 seconds, also where others get through, and goes once the back end
 * answers and nothing has been lost since. `ping` asks it, and ends the trouble. Returns what ends the watch.
 */
export function watchNetwork(ping: (since: number) => Promise<unknown>): () => void {
  const ask = async () => {
    const since = performance.now();
    await pause(QUIET);
    if (lastLossAt <= since) await Promise.race([ping(since), pause(QUIET)]);
  };
  const timer = setInterval(async () => {
    // It may be over by now.
    if (lostCalls > TOLERATED && !networkBanner.peek()) await ask();
    if (lostCalls > TOLERATED) showNetworkBanner('other');
    lostCalls = 0;
  }, PERIOD);
  const askWhileShown = oneAtATime(async () => {
    while (isNetworkBlamed()) {
      await ask();
      if (isNetworkLost()) await Promise.race([nextReturn(), nextAnswer()]);
    }
  });
  const stop = effect(() => {
    if (isNetworkBlamed()) void askWhileShown();
  });
  return () => {
    clearInterval(timer);
    stop();
  };
}

function isNetworkBlamed(): boolean {
  return networkBanner.value !== null && networkBanner.value !== 'restart';
}
