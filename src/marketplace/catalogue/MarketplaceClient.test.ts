import { expect, test } from 'vitest';
import { UserService } from '../../session/UserService';
import { fakeBackend } from '../../testing/fakeBackend';
import { signedInStore } from '../../testing/signedInStore';
import { MarketplaceClient } from './MarketplaceClient';

test('the shop learns a name that has come after the customer, once', async () => {
  const backend = fakeBackend({ '/market/client-market-place/login': { id: 42 } });
  const storeData = await signedInStore();
  const users = new UserService(storeData);
  const client = new MarketplaceClient(backend.api, storeData, users);
  await client.check();
  await client.check();
  const { info } = users.currentUser;
  users.updateUser({ info: { ...info, firstName: 'Naledi', lastName: 'Kgosi' } });
  await client.check();
  await client.check();
  expect(backend.calls.map(({ query }) => query)).toEqual([
    { firstname: '', lastname: '' },
    { firstname: 'Naledi', lastname: 'Kgosi' },
  ]);
});

test('nobody waits for the call that was to introduce the last customer', async () => {
  const { api, answers } = fakeBackend({ '/market/client-market-place/login': () => new Promise(() => {}) });
  const storeData = await signedInStore();
  const client = new MarketplaceClient(api, storeData, new UserService(storeData));
  void client.check();
  await storeData.changeLine('71000002');
  answers['/market/client-market-place/login'] = { id: 43 };
  await client.check();
  expect(client.id).toBe('43');
});
