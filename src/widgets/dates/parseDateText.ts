import { isValid, parseISO } from 'date-fns';

const FULL_DATE = /^\d{4}-?\d\d-?\d\d/;

/**
 * Reads an ISO 8601 date, with or without a time; nothing when it is none. Without a time zone it is local time:
 * the browser's own reader takes a bare date for UTC, and makes another day of it west of Greenwich.
 */
export function parseDateText(text: string): Date | undefined {
  const trimmed = text.trim();
  const date = FULL_DATE.test(trimmed) ? parseISO(trimmed) : undefined;
  return date && isValid(date) ? date : undefined;
}
