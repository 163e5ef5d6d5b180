import { pause } from '../../core/values/pause';

const PATIENCE_MS = 5000;

/**
 * For scripts that follow what the customer types. All changes during a run get one more after it, so that the answer
 * to an older question never comes last. One that hangs holds up the next for a few seconds only.
 */
export function oneAtATime(run: () => Promise<unknown>): () => Promise<void> {
  let isRunning = false;
  let isOutdated = false;
  return async () => {
    isOutdated = true;
    if (isRunning) return;
    isRunning = true;
    while (isOutdated) {
      isOutdated = false;
      await Promise.race([run(), pause(PATIENCE_MS)]);
    }
    isRunning = false;
  };
}
