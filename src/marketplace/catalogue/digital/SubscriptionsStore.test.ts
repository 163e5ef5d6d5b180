import { expect, test } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { Container } from '../../../core/Container';
import { MemoryJsonStore } from '../../../platform/JsonStore';
import { fakeBackend } from '../../../testing/fakeBackend';
import { fakeVault } from '../../../testing/fakeVault';
import { signedInStore } from '../../../testing/signedInStore';
import { AwaitedServices } from './AwaitedServices';
import { SubscriptionsStore } from './SubscriptionsStore';

test('a service that is taken again under its former subscription’s id is listed once', async () => {
  const marimba = { productName: 'Marimba', productImage: '' };
  const backend = fakeBackend({ '/market/sva/mySubscriptions': [{ id: 3, offerId: 5, ...marimba }] });
  const awaited = new AwaitedServices(await signedInStore(), new MemoryJsonStore(), fakeVault);
  await awaited.add({ offerId: 5, ...marimba }, 3);
  await awaited.add({ offerId: 6, ...marimba }, 0);
  const container = new Container().bind(ApiClient, () => backend.api).bind(AwaitedServices, () => awaited);
  const store = new SubscriptionsStore(container);
  await store.load();
  expect(store.subscriptions.value?.map(({ id, offerId }) => [id, offerId])).toEqual([
    [0, 6],
    [3, 5],
  ]);
});
