import { isValid, parseISO } from 'date-fns';

const ISO = /^\d{4}-?\d\d-?\d\d/;
const DAY_FIRST = /^(\d\d?)[-/](\d\d?)[-/](\d{4})(?:\s+(\d\d?):(\d\d)(?::(\d\d))?)?$/;

/**
 * A moment as back ends write them: "2026-03-12T14:05:00", "12-03-2026 14:05", or milliseconds. Nothing for all else.
 * Without a time zone it is local time: the browser's own reader takes a bare date for UTC, and makes another day of
 * it west of Greenwich.
 */
export function dateOf(value: unknown): Date | undefined {
  if (typeof value === 'number') return valid(new Date(value));
  if (typeof value !== 'string') return undefined;
  const text = value.trim();
  return ISO.test(text) ? valid(parseISO(text)) : readDayFirst(text);
}

function readDayFirst(text: string): Date | undefined {
  const [day = 0, month = 0, year = 0, ...time] = DAY_FIRST.exec(text)?.slice(1).map(toNumber) ?? [];
  const [hours = 0, minutes = 0, seconds = 0] = time;
  const date = new Date(year, month - 1, day, hours, minutes, seconds);
  // The 30th of February would become a day in March.
  return date.getDate() === day && date.getMonth() === month - 1 ? date : undefined;
}

function toNumber(digits: string | undefined): number {
  return Number(digits ?? 0);
}

function valid(date: Date): Date | undefined {
  return isValid(date) ? date : undefined;
}
