import type { Outcome } from '../../backend/sendOnce';
import { debugLog } from '../../core/debugLog';
import { fieldsOf, textOf } from '../../core/values/fieldReaders';
import { inTime } from '../../core/values/inTime';
import { pause } from '../../core/values/pause';
import type { Order } from '../Payment';

/** What the back end lists may be a moment behind. */
const LOOKS_AFTER_MS = [0, 1000, 3000];

/**
 * A yes in a sentence looks like any other sentence, such as one that says that the service is away: it counts once what
 * it tells of shows. Else nobody knows, and the customer reads that sentence.
 */
export async function endInWords(result: Outcome, { done }: Order): Promise<Outcome> {
  if (result.outcome !== 'sent' || !('ownWords' in done) || !done.ownWords) return result;
  for (const wait of LOOKS_AFTER_MS) {
    await pause(wait);
    if (await showsIn(done.ownWords)) return result;
  }
  return { outcome: 'unknown', words: wordsOf(result.answer) };
}

/** What the back end has said to the customer. */
export function wordsOf(answer: unknown): string | undefined {
  return textOf(typeof answer === 'string' ? answer : fieldsOf(answer).message);
}

async function showsIn(look: () => Promise<boolean>): Promise<boolean> {
  try {
    return (await inTime(look())) === true;
  } catch (error) {
    debugLog('What became of a payment could not be looked up', error);
    return false;
  }
}
