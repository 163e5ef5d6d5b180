import { beforeEach, expect, it, test } from 'vitest';
import type { StoreData } from '../core/StoreData';
import { fakeBackend, signedInStore } from '../wallet/accounts/testing/fakeBackend';
import { greetedName } from './greetedName';
import { readProfit } from './promotions/Profit';
import { readAd } from './promotions/readAd';
import { RememberedList } from './RememberedList';

test.each([
  ['Naledi', 'Kgosi', 'Naledi'],
  ['KAGISO', 'MOLEFE', 'Kagiso'],
  ['Thabo', 'Moeti', 'Thabo'],
  ['lesa', 'TAU phiri', 'Lesa Tau'],
  ['Mpho', '', 'Mpho'],
  ['McKay', '', 'McKay'],
  ['', 'Kgosi', ''],
])('"%s" "%s" is greeted as "%s"', (firstName, lastName, name) => {
  expect(greetedName(firstName, lastName)).toBe(name);
});

test('only pictures are shown as advertisements, and only short cuts that lead somewhere', () => {
  const ads = [{ media: 'a.jpg' }, { type: 'Video', media: 'b.mp4' }, { type: 'image' }, null];
  expect(ads.map(readAd).map((ad) => ad?.media)).toEqual(['a.jpg', undefined, undefined, undefined]);
  const profits = [{ key: 'ALL.SPONSORING', label: 'x' }, { key: 'GONE' }, {}];
  expect(profits.map(readProfit).map((profit) => profit?.item.id)).toEqual([
    'ALL.SPONSORING',
    undefined,
    undefined,
  ]);
});

const PATH = '/numbers';
let storeData: StoreData;

beforeEach(async () => {
  storeData = await signedInStore();
});

function openHome(answer: unknown) {
  const read = (row: unknown) => (typeof row === 'number' ? row : undefined);
  return new RememberedList(
    { path: PATH, storedAs: 'numbers', read },
    fakeBackend({ [PATH]: answer }).api,
    storeData,
  );
}

it('shows the last visit’s list at once and lets nothing move while the customer looks', async () => {
  const first = openHome([1, 'x', 2]);
  expect(first.items.value).toBeUndefined();
  await first.load();
  expect(first.items.value).toEqual([1, 2]);

  const second = openHome([3]);
  expect(second.items.value).toEqual([1, 2]);
  await second.load();
  expect(second.items.value).toEqual([1, 2]);
  expect(openHome([]).items.value).toEqual([3]);
  void second.load();
  expect(second.items.value).toEqual([3]);

  const third = openHome([4]);
  await third.load({ showNow: true });
  expect(third.items.value).toEqual([4]);
});

it('ends its waiting also without an answer, and keeps what it has', async () => {
  const failing = openHome(new Error('offline'));
  await failing.load();
  expect(failing.items.value).toEqual([]);
  await storeData.storeValue('numbers', [1]);
  const later = openHome({ message: 'no list' });
  await later.load({ showNow: true });
  expect(later.items.value).toEqual([1]);
});
