import { expect, test } from 'vitest';
import { timeLeft } from './timeLeft';

test.each([
  [0, '20 min 0 s'],
  [7 * 60 + 55, '12 min 5 s'],
  [19 * 60 + 15, '45 s'],
  [20 * 60 + 1, undefined],
])('%i seconds after its start: %s', (seconds, text) => {
  const start = new Date(2026, 0, 1);
  expect(timeLeft(start, start.getTime() + seconds * 1000)).toBe(text?.replaceAll(' ', '\u00a0'));
});
