import { beforeEach, expect, test, vi } from 'vitest';
import type { StoreData } from '../../../core/StoreData';
import { MemoryJsonStore } from '../../../platform/JsonStore';
import { fakeVault } from '../../../testing/fakeVault';
import { signedInStore } from '../../../testing/signedInStore';
import { AwaitedServices } from './AwaitedServices';

const MARIMBA = { offerId: 5, productId: 1, productName: 'Marimba', productImage: '' };

let storeData: StoreData;
let phone: MemoryJsonStore;
let awaited: AwaitedServices;

beforeEach(async () => {
  storeData = await signedInStore();
  phone = new MemoryJsonStore();
  awaited = start();
});

const start = () => new AwaitedServices(storeData, phone, fakeVault);
const signIn = async (msisdn: string) => {
  await storeData.clearSession();
  await storeData.keepForCustomer({ msisdn });
};
const seen = async (by = awaited) => (await by.heed([])).map(({ productName }) => productName);

test('an order is known to its customer alone, after a sign-out and a restart too', async () => {
  await awaited.add(MARIMBA, 0);
  for (const run of [awaited, start()]) {
    await signIn('71000002');
    expect(await seen(run)).toEqual([]);
    await signIn('71000001');
    expect(await seen(run)).toEqual(['Marimba']);
  }
});

test('a refusal takes the order back, also while another line is in use', async () => {
  const takeBack = await awaited.add(MARIMBA, 0);
  await storeData.changeLine('71000002');
  await takeBack();
  await storeData.changeLine('71000001');
  expect([await seen(), await seen(start())]).toEqual([[], []]);
});

test('a phone that can’t write, or is slow to, sells nothing twice, and forgets what was refused', async () => {
  vi.spyOn(phone, 'update').mockRejectedValueOnce(new Error('Full'));
  const takeBack = await awaited.add(MARIMBA, 0);
  expect(await seen()).toEqual(['Marimba']);
  vi.spyOn(phone, 'update').mockReturnValue(new Promise(() => {}));
  await takeBack();
  expect(await seen()).toEqual([]);
});

test('a note that can’t be read hides no other', async () => {
  await awaited.add(MARIMBA, 0);
  await awaited.add({ ...MARIMBA, productName: 'Kora' }, 0);
  vi.spyOn(fakeVault, 'unseal').mockRejectedValueOnce(new Error('Another key'));
  expect(await seen(start())).toEqual(['Kora']);
});

test('what somebody has ordered can’t be read off the phone', async () => {
  vi.spyOn(fakeVault, 'seal').mockResolvedValueOnce({ sealed: true } as never);
  await awaited.add(MARIMBA, 0);
  expect(JSON.stringify([...phone.values])).not.toContain('Marimba');
});
