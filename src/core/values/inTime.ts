import { pause } from './pause';

/** What is only a help must not hold anybody up: nothing when the answer takes longer. */
export function inTime<T>(answer: Promise<T>, milliseconds = 3000): Promise<T | undefined> {
  return Promise.race([answer, pause(milliseconds).then(() => undefined)]);
}
