import { fieldsOf, textOf } from '../core/values/fieldReaders';

/** What an answer says to the customer, if anything. */
export function wordsOf(answer: unknown): string | undefined {
  return textOf(typeof answer === 'string' ? answer : fieldsOf(answer).message);
}
