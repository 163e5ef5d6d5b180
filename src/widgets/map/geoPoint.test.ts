import { expect, test, vi } from 'vitest';
import { formatDistanceKm, writeGeoPoint } from './geoPoint';

vi.mock('../format/currentLocaleTag', () => ({ currentLocaleTag: () => 'en_BW' }));

test('a position is written as the maps service reads it', () => {
  expect(writeGeoPoint({ lat: 12.6392, lng: -8 })).toBe('12.6392,-8.0');
});

test.each([
  [{ lat: -24.6282, lng: 25.9231 }, { lat: -24.654, lng: 25.9086 }, '3.2\u00a0km'],
  [{ lat: 0, lng: 0 }, { lat: 0, lng: 1 }, '111.2\u00a0km'],
  [{ lat: 1, lng: 1 }, { lat: 1, lng: 1 }, '0.0\u00a0km'],
])('from %j to %j it is %s', (from, to, distance) => {
  expect(formatDistanceKm(from, to)).toBe(distance);
});
