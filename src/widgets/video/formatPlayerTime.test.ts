import { expect, it } from 'vitest';
import { formatPlayerTime } from './formatPlayerTime';

it.each([
  [0, '00:00'],
  [61.9, '01:01'],
  [3599, '59:59'],
  [3600, '01:00:00'],
  [3725, '01:02:05'],
])('%s seconds are %s', (seconds, text) => {
  expect(formatPlayerTime(seconds)).toBe(text);
});
