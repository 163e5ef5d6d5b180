/*
 * Pins both sides of the limit: 7089 digits fit, 1500 two-byte letters don't.
 */
import { expect, test } from 'vitest';
import { fitsQrCode } from './fitsQrCode';

test.each([
  ['as much as fits', '7'.repeat(7089), true],
  ['letters that take more room', 'é'.repeat(1500), false],
])('%s', (_case, text, fits) => {
  expect(fitsQrCode(text)).toBe(fits);
});
