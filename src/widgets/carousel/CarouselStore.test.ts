import { expect, it } from 'vitest';
import { CarouselStore } from './CarouselStore';

const placesOf = (store: CarouselStore) => [0, 1, 2, 3].map((index) => store.placeOf(index));

it('goes on in the same direction past the last slide, with a slide on either side', () => {
  const store = new CarouselStore(4, true);
  expect(placesOf(store)).toEqual([0, 1, 2, -1]);
  for (let turn = 0; turn < 4; turn++) store.moveBy(1);
  expect([store.index.value, store.step]).toEqual([0, 4]);
  expect(placesOf(store)).toEqual([4, 5, 2, 3]);
  store.moveBy(-1);
  expect(store.index.value).toBe(3);
  expect(placesOf(store)).toEqual([4, 5, 2, 3]);
});

it.each([
  [0, 2, 2],
  [0, 3, -1],
  [3, 0, 4],
  [3, 1, 1],
])('takes the shortest way from slide %i to slide %i', (from, to, step) => {
  const store = new CarouselStore(4, true);
  store.moveBy(from);
  const left = store.step;
  store.animateCarouselToItem(to);
  expect([store.index.value, store.step]).toEqual([to, step]);
  // The slide that is left still lies where it was while it moves out of sight.
  expect(store.placeOf(from)).toBe(left);
});

it('stops at both ends unless it is endless', () => {
  const store = new CarouselStore(3, false);
  store.moveBy(-1);
  expect(store.index.value).toBe(0);
  store.animateCarouselToItem(2);
  store.moveBy(1);
  expect(store.index.value).toBe(2);
});

it('plays on from the last slide to the first, however few there are', () => {
  const two = new CarouselStore(2, false);
  const seen = [1, 2, 3].map(() => {
    two.playOn();
    return two.index.value;
  });
  expect(seen).toEqual([1, 0, 1]);
});
