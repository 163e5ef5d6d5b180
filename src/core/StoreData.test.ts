import { expect, it } from 'vitest';
import type { DeviceVault } from '../platform/DeviceVault';
import { MemoryJsonStore } from '../platform/JsonStore';
import { SecureStore } from './SecureStore';
import { StoreData } from './StoreData';

/** Turns texts around instead of encrypting them. */
const vault = {
  isAvailable: true,
  seal: async (text: string) => ({ sealed: true, text: [...text].reverse().join('') }),
  unseal: async ({ text }: { text: string }) => [...text].reverse().join(''),
} as unknown as DeviceVault;

const noVault = { isAvailable: false } as DeviceVault;

const session = { logged: true, msisdn: '71234567', lang: 'fr' };

function deviceWith(stored?: unknown): MemoryJsonStore {
  const device = new MemoryJsonStore();
  if (stored !== undefined) device.values.set('nerio', stored);
  return device;
}

it('writes its defaults at the first launch and reads them back as they were changed', async () => {
  const device = deviceWith();
  const storeData = new StoreData(device, vault);
  expect(await storeData.loadStoreData()).toEqual({ lang: 'fr' });
  expect(device.values.get('nerio')).toEqual({ lang: 'fr' });
  await storeData.updateStoreData({ biometryEnabled: true, lang: 'en' });
  const restarted = new StoreData(device, vault);
  expect(await restarted.loadStoreData()).toEqual({ lang: 'en', biometryEnabled: true });
  expect(restarted.biometryEnabled.value).toBe(true);
});

it('never lets an early write take the place of the stored session', async () => {
  const device = deviceWith(session);
  const storeData = new StoreData(device, vault);
  await storeData.storeValue('isFirst', false);
  expect(storeData.data).toEqual({ ...session, isFirst: false });
  expect(device.values.get('nerio')).toEqual({ ...session, isFirst: false });
  expect(await storeData.loadStoreData()).toEqual({ ...session, isFirst: false });
});

it('leaves what another tab has written in the meantime', async () => {
  const device = deviceWith();
  const [one, other] = [new StoreData(device, vault), new StoreData(device, vault)];
  await Promise.all([one.loadStoreData(), other.loadStoreData()]);
  await one.storeValue('msisdn', '71234567');
  await other.storeValue('lang', 'en');
  expect(device.values.get('nerio')).toEqual({ lang: 'en', msisdn: '71234567' });
});

it('keeps the PIN off the device and the tokens unreadable on it', async () => {
  const device = deviceWith();
  await new StoreData(device, vault).updateStoreData({ ...session, pin: 'scrambled', accessToken: 'abc' });
  expect(device.values.get('nerio')).toEqual({ ...session, accessToken: { sealed: true, text: 'cba' } });
  expect(await new StoreData(device, vault).loadStoreData()).toEqual({ ...session, accessToken: 'abc' });
});

it('keeps no half session on a device that can not encrypt', async () => {
  const device = deviceWith();
  const storeData = new StoreData(device, noVault);
  await storeData.updateStoreData({ ...session, accessToken: 'abc' });
  expect(storeData.data).toMatchObject({ logged: true, accessToken: 'abc' });
  expect(await new StoreData(device, noVault).loadStoreData()).toEqual({ msisdn: '71234567', lang: 'fr' });
});

it('goes on from memory when the device refuses to read or write', async () => {
  const device = deviceWith();
  let attempts = 0;
  device.update = async () => {
    attempts++;
    throw new Error('The disk is full');
  };
  const storeData = new StoreData(device, vault);
  await storeData.loadStoreData();
  attempts = 0;
  await storeData.storeValue('lang', 'en');
  expect(attempts).toBe(3);
  expect(storeData.data.lang).toBe('en');
  expect(await new StoreData(deviceWith('damaged'), vault).loadStoreData()).toEqual({ lang: 'fr' });
});

it('ends a session without touching what is filed beside it', async () => {
  const device = deviceWith(session);
  const storeData = new StoreData(device, vault);
  await storeData.setPersistedData('TARIFS', { COUT: 5 });
  storeData.liveState.setLiveValue('selectedWallet', 12);
  await storeData.clearSession();
  expect(storeData.data).toEqual({});
  expect(storeData.liveState.getLiveValue('selectedWallet')).toBeUndefined();
  expect([...device.values.keys()]).toEqual(['TARIFS']);
});

it('holds one secret, unreadable on the device, and tells whoever listens', async () => {
  const device = deviceWith();
  const secure = new SecureStore(device, vault);
  const heard: unknown[] = [];
  const stop = secure.onSecureValue((value) => heard.push(value));
  await secure.writeSecureValue('1234');
  expect(JSON.stringify([...device.values])).not.toContain('1234');
  expect(await secure.readSecureValue()).toBe('1234');
  await secure.deleteSecureValue();
  expect(await secure.readSecureValue()).toBeNull();
  stop();
  await secure.writeSecureValue('5678');
  expect(heard).toEqual(['1234', null]);
});
