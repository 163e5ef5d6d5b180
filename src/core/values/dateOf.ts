import { dateOrNull } from '../../script/dates/dateOrNull';
import { parseDateOrNull } from '../../script/dates/parseDateOrNull';

const ISO = /^(\d{4})-?(\d\d)-?(\d\d)/;
const DAY_FIRST = /^(\d\d?)[-/](\d\d?)[-/](\d{4})(?:\s+(\d\d?)(:\d\d(?::\d\d)?))?$/;

/**
 * A moment as back ends write them: "2026-03-12T14:05:00", "12-03-2026 14:05", or milliseconds. Nothing for all else.
 * Without a time zone it is local time: the browser's own reader takes a bare date for UTC, and makes another day of
 * it west of Greenwich.
 */
export function dateOf(value: unknown): Date | undefined {
  if (typeof value === 'number') return dateOrNull(new Date(value)) ?? undefined;
  if (typeof value !== 'string') return undefined;
  const text = value.trim().replace(DAY_FIRST, yearFirst);
  const [, year, month, day] = ISO.exec(text) ?? [];
  // The 30th of February would become a day in March.
  const isDay = new Date(Number(year), Number(month) - 1, Number(day)).getDate() === Number(day);
  return isDay ? (parseDateOrNull(text) ?? undefined) : undefined;
}

function yearFirst(_: string, day: string, month: string, year: string, hour = '0', rest = ':00'): string {
  const [mm, dd, hh] = [month, day, hour].map((digits) => digits.padStart(2, '0'));
  return `${year}-${mm}-${dd}T${hh}${rest}`;
}
