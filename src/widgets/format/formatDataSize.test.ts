import { expect, test } from 'vitest';
import { formatDataSize } from './formatDataSize';

test.each([
  [1_048_576, 1, 'UNITS.GIGA'],
  [1536, 1.5, 'UNITS.MEGA'],
  ['2048', 2, 'UNITS.MEGA'],
  [1023, 1023, 'UNITS.KILO'],
  [0.5, 512, 'UNITS.OCTET'],
  [0, 0, 'UNITS.OCTET'],
])('%s kilobytes are %d %s', (kilobytes, value, unit) => {
  expect(formatDataSize(kilobytes)).toEqual({ value, unit });
});

test('a text that is no number is no size', () => {
  expect(() => formatDataSize('abc')).toThrow('abc');
});
