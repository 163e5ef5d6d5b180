import { isRefusal } from '../../backend/ApiError';
import type { Outcome } from '../../backend/sendOnce';
import { debugLog } from '../../core/debugLog';
import { inTime } from '../../core/values/inTime';
import { pause } from '../../core/values/pause';

/** What the back end lists may be a moment behind. */
const LOOKS_AFTER_MS = [0, 1000, 2000];
/** The customer looks at a wait card. */
const PATIENCE_MS = 7000;

/**
 * A yes in a sentence looks like any other sentence, such as one that says that the service is away. Where `isDone` can
 * see what has become of it, that counts.
 */
export async function lookWhetherDone(result: Outcome, isDone?: () => Promise<boolean>): Promise<Outcome> {
  if (result.outcome !== 'unknown' || result.answer === undefined || !isDone) return result;
  const { answer } = result;
  return (await inTime(comesTrue(isDone), PATIENCE_MS)) ? { outcome: 'sent', answer } : result;
}

async function comesTrue(isDone: () => Promise<boolean>): Promise<boolean> {
  for (const wait of LOOKS_AFTER_MS) {
    await pause(wait);
    try {
      if (await isDone()) return true;
    } catch (error) {
      debugLog('What became of a payment could not be looked up', error);
      // Asked again with a wrong PIN, it would cost one more try.
      if (isRefusal(error)) return false;
    }
  }
  return false;
}
