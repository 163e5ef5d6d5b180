import { expect, test } from 'vitest';
import { distanceKm, geoPoint, readGeoPoint } from '../../src/widgets/map/geoPoint';
import { readDirections, unpackLine } from '../../src/widgets/map/readDirections';
import { findWay, packLine } from './findWay';

const home = { lat: -24.6545, lng: 25.9086 };
const shop = { lat: -24.6762, lng: 25.9362 };

test('a line comes out of its packing as it went in', () => {
  const tooWideForBitShifts = { lat: 2 ** 40 / 1e5, lng: -179.99999 };
  const points = [tooWideForBitShifts, { lat: -90, lng: 180 }, home, home];
  expect(unpackLine(packLine(points))).toEqual(points);
  expect(unpackLine('')).toEqual([]);
  for (const broken of [packLine(points).slice(0, -1), 'A', '~']) expect(() => unpackLine(broken)).toThrow();
});

test('the way begins and ends where it should, and is longer than as the crow flies', () => {
  const { points, metres } = findWay(home, shop);
  expect([points[0], points.at(-1)]).toEqual([home, shop]);
  expect(metres / 1000 / distanceKm(home, shop)).toBeGreaterThan(1);
  expect(metres / 1000 / distanceKm(home, shop)).toBeLessThan(2);
  expect(findWay(home, { lat: 52.5, lng: 13.4 }).points.length).toBeLessThan(1000);
});

test.each([[{}], [{ routes: [] }], [{ routes: [{ legs: [] }] }]])('%j leads nowhere', (answer) => {
  expect(() => readDirections(answer)).toThrow();
});

test('places are read as back ends write them, and stay on earth', () => {
  expect(distanceKm({ lat: 0, lng: 0 }, { lat: 0, lng: 1 })).toBeCloseTo(111.2, 1);
  expect(readGeoPoint('-24.65, 25.9')).toEqual({ lat: -24.65, lng: expect.closeTo(25.9) });
  expect(geoPoint(95, 190)).toEqual({ lat: 90, lng: -170 });
  for (const text of ['', '1', 'a,b', '1,2,3']) expect(readGeoPoint(text)).toBeUndefined();
});
