/*
 * Pins the clock at chosen moments and checks which date `eventDate` gives for a Saturday event
 * that comes every two weeks.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { eventDate } from './answers';

test('an event keeps its day until that is over, and comes again on the same weekday', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const dayAt = (now: string) => {
    vi.setSystemTime(new Date(now));
    return eventDate({ weekday: 6, everyWeeks: 2, hour: 19 }).slice(0, 10);
  };
  const day = dayAt('2027-03-03T12:00');
  expect(new Date(day).getUTCDay()).toBe(6);
  // Texts without a zone are read as local time, so 23:30 is still the event's own day; an hour
  // later, at 00:30, the date must jump by 14 days.
  expect([dayAt('2027-03-04T00:30'), dayAt(`${day}T23:30`)]).toEqual([day, day]);
  const next = new Date(Date.parse(day) + 14 * 86_400_000).toISOString().slice(0, 10);
  expect(dayAt(new Date(Date.parse(`${day}T23:30`) + 3_600_000).toISOString())).toBe(next);
});
