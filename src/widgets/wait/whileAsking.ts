import { ANSWER_PATIENCE_MS, missingAnswer } from '../../backend/missingAnswer';
import { pause } from '../../core/values/pause';
import { whileWaiting } from './showPleaseWait';

/**
 * The wait card for questions, which change nothing: whoever has looked at it for long enough is told that no answer
 * comes, and may ask again. What has been sent off is waited for to its end, with `whileWaiting`; so is what carries a
 * PIN, since each wrong one costs the customer a try.
 */
export function whileAsking<T>(ask: () => Promise<T>, message?: string): Promise<T> {
  return whileWaiting(() => Promise.race([ask(), noAnswer()]), message);
}

async function noAnswer(): Promise<never> {
  await pause(ANSWER_PATIENCE_MS);
  throw missingAnswer();
}
