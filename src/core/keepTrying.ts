import { debugLog } from './debugLog';
import { pause } from './values/pause';

const FIRST_PAUSE_MS = 8000;

/** Runs a step until it works or nobody waits for it any more. Each attempt comes later than the last. */
export async function keepTrying(step: () => Promise<void>, signal: AbortSignal): Promise<void> {
  for (let pauseMs = FIRST_PAUSE_MS; !signal.aborted; pauseMs *= 4) {
    try {
      return await step();
    } catch (error) {
      debugLog('A step has failed, and is tried again', error);
    }
    await pause(pauseMs);
  }
}
