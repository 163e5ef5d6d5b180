import { dateOf } from './dateOf';

const NAMES_ZONE = /[T ]\d\d.*(z|[+-]\d\d(:?\d\d)?)$/i;
const HOME_ZONE_MS = 2 * 60 * 60 * 1000;

/**
 * As `dateOf`, for what is compared with `serverNow()`: without a time zone it is Botswana's time. On a phone that was
 * set by hand, only the clock may be right, and not the zone.
 */
export function momentOf(value: unknown): Date | undefined {
  const date = dateOf(value);
  if (!date || typeof value !== 'string' || NAMES_ZONE.test(value.trim())) return date;
  const onThisClock = date.getTime() - date.getTimezoneOffset() * 60_000;
  return new Date(onThisClock - HOME_ZONE_MS);
}
