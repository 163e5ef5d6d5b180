import { expect, it } from 'vitest';
import { fakeBackend } from '../../../testing/fakeBackend';
import { deliveryAddresses } from './DeliveryAddress';

it.each([
  [[{ id: 1, address: 'null' }], []],
  [
    [
      { id: 1, address: 'null' },
      { id: 2, address: 'Plot 12, Maun' },
    ],
    ['Plot 12, Maun'],
  ],
])('an address that is none hides no other, and is no failure: %j', async (answer, shown) => {
  const { entries } = deliveryAddresses(fakeBackend({ '/market/client-address': answer }).api);
  await entries.load();
  expect(entries.value?.map(({ address }) => address)).toEqual(shown);
});

it.each([null, ''])('whoever has no address yet may get nothing in place of a list: %j', async (answer) => {
  const { entries } = deliveryAddresses(fakeBackend({ '/market/client-address': answer }).api);
  await entries.load();
  expect(entries.value).toEqual([]);
});
