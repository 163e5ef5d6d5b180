import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { learnServerTime, serverNow } from './serverTime';

const NOON = Date.parse('2026-03-01T12:00:00Z');

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** An answer that the server writes at noon, on a phone whose clock then shows `clock`. */
function hearNoon(clock: number, { way = 0, back = 0 } = {}): number {
  vi.setSystemTime(clock + back);
  learnServerTime('Sun, 01 Mar 2026 12:00:00 GMT', clock - way);
  return serverNow() - NOON;
}

it.each([
  ['in 1970', 0],
  ['an hour fast', NOON + 3_600_000],
  ['set right again', NOON],
])('tells the right time on a phone whose clock is %s', (_clock, time) => {
  expect(Math.abs(hearNoon(time))).toBeLessThanOrEqual(1000);
});

it('leaves a right clock alone, however slow the network', () => {
  hearNoon(NOON);
  expect(hearNoon(NOON + 400, { way: 2000, back: 30_000 })).toBe(30_400);
});

it('goes by the phone where no time is told', () => {
  hearNoon(NOON);
  learnServerTime(null, NOON);
  learnServerTime('soon', NOON);
  expect(serverNow()).toBe(Date.now());
});
