import { inTime } from '../core/values/inTime';
import { missingAnswer } from './missingAnswer';

/** For what nothing can go on without: fails when the answer takes longer. */
export async function needInTime<T>(answer: Promise<T>, milliseconds: number): Promise<T> {
  const found = await inTime(
    answer.then((value) => ({ value })),
    milliseconds,
  );
  if (!found) throw missingAnswer();
  return found.value;
}
