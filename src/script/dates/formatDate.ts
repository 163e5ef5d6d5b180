import { datePattern } from './datePattern';

/** Writes a date in local time. Letters that are no field, such as the T of ISO dates, stand for themselves. */
export function formatDate(date: Date, pattern: string, locale?: string): string {
  return datePattern(pattern)
    .map((piece) => (typeof piece === 'string' ? piece : piece.field.write(date, piece.width, locale)))
    .join('');
}
