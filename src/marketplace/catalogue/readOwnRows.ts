import { type Fields, readRows } from '../../core/values/fieldReaders';

/** The rows of a customer's own list. Who has never had any may get nothing in place of a list. */
export function readOwnRows<T>(answer: unknown, read: (row: Fields) => T | undefined): T[] {
  return readRows(answer || [], read);
}
