import { dateOrNull } from './dateOrNull';

const ISO_DATE = new RegExp(
  [
    String.raw`^(?<year>[+-]?\d{4,6})-?(?<month>0[1-9]|1[0-2])-?(?<day>0[1-9]|[12]\d|3[01])`,
    String.raw`(?:[T ](?<hour>[01]\d|2[0-4])(?::?(?<minute>[0-5]\d)(?::?(?<second>[0-5]\d)(?:[.,](?<fraction>\d+))?)?)?`,
    String.raw`(?<zone> ?Z| ?[+-]\d\d(?::?\d\d)?)?)?$`,
  ].join(''),
  'i',
);

/** An ISO 8601 date and time. Unlike `Date.parse`, a date alone means midnight here, not in Greenwich. */
export function parseDateOrNull(text: string): Date | null {
  const parts = ISO_DATE.exec(text.trim())?.groups;
  if (!parts) return null;
  const field = (name: string) => Number(parts[name] ?? 0);
  const milliseconds = Math.trunc(Number(`0.${parts.fraction ?? 0}`) * 1000);

  const date = new Date(0);
  if (parts.zone === undefined) {
    date.setFullYear(field('year'), field('month') - 1, field('day'));
    date.setHours(field('hour'), field('minute'), field('second'), milliseconds);
  } else {
    date.setUTCFullYear(field('year'), field('month') - 1, field('day'));
    date.setUTCHours(field('hour'), field('minute') - zoneMinutes(parts.zone), field('second'), milliseconds);
  }
  return dateOrNull(date);
}

/** How far a zone such as "+02:00" is ahead of Greenwich. */
function zoneMinutes(zone: string): number {
  const [, sign, hours = 0, minutes = 0] = /([+-])(\d\d):?(\d\d)?/.exec(zone) ?? [];
  return (sign === '-' ? -1 : 1) * (Number(hours) * 60 + Number(minutes));
}
