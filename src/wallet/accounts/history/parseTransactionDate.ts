/*
 * Turns the back end's two ways of writing a date into a Date, or throws.
 */
import { parseDateText } from '../../../widgets/dates/parseDateText';

const DAY_FIRST = /^\s*(\d{1,2})-(\d{1,2})-(\d{4})\s+(\d{1,2}):(\d{1,2})/;

/** Reads "2024-03-12T14:05:00" and "12-03-2024 14:05" alike. Any other text fails. */
export function parseTransactionDate(text: string): Date {
  const isoDate = parseDateText(text);
  if (isoDate) return isoDate;
  const parts = DAY_FIRST.exec(text)?.slice(1).map(Number);
  if (!parts) throw new RangeError(`No date: ${text}`);
  // Months count from 0 in Date: "12-03-2024 14:05" gives day 12 and month 3, hence index 2, in
  // local time. Seconds are dropped.
  const [day = 1, month = 1, year, hours, minutes] = parts;
  return new Date(year as number, month - 1, day, hours, minutes);
}
