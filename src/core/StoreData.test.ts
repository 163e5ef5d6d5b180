import { effect } from '@preact/signals';
import { expect, it, vi } from 'vitest';
import { ownerKeyFrom } from '../platform/Biometrics';
import type { DeviceVault } from '../platform/DeviceVault';
import { MemoryJsonStore } from '../platform/JsonStore';
import { isBiometryOn } from './customer';
import { SecureStore } from './SecureStore';
import './SettingsStore';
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
  await storeData.keepForCustomer({ lang: 'en' });
  expect(await new StoreData(device, vault).loadStoreData()).toEqual({ lang: 'en' });
});

it('takes no token of a session that ends while it is read', async () => {
  const storeData = new StoreData(deviceWith(session), vault);
  await storeData.keepForCustomer({ accessToken: 'abc' });
  const unseal = vi.spyOn(vault, 'unseal').mockImplementationOnce(async () => {
    await storeData.clearSession();
    return 'abc';
  });
  await storeData.takeSharedValues();
  expect(unseal).toHaveBeenCalledOnce();
  expect(storeData.data).toEqual({});
  unseal.mockRestore();
});

it('never lets an early write take the place of the stored session', async () => {
  const device = deviceWith(session);
  const storeData = new StoreData(device, vault);
  await storeData.keepForCustomer({ biometryEnabled: true });
  expect(storeData.data).toEqual({ ...session, biometryEnabled: true });
  const restarted = new StoreData(device, vault);
  expect(await restarted.loadStoreData()).toEqual({ ...session, biometryEnabled: true });
  expect(isBiometryOn.in(restarted)).toBe(true);
});

it('starts without the customer who was signing out when the app was closed', async () => {
  const device = deviceWith({ ...session, accessToken: 'abc', logged: false });
  expect(await new StoreData(device, vault).loadStoreData()).toEqual({ lang: 'fr' });
});

it('tells other tabs of a session or a line once they can find it', async () => {
  const device = deviceWith({ lang: 'fr' });
  const storeData = new StoreData(device, vault);
  await storeData.loadStoreData();
  const found: unknown[] = [];
  const stop = effect(() => {
    const { msisdn } = device.values.get('nerio') as { msisdn?: string };
    found.push([storeData.storedCustomer.value, msisdn]);
  });
  // Still on its way when the session begins.
  void storeData.keepForCustomer(session);
  await storeData.keepSession();
  void storeData.keepForCustomer({ lang: 'en' });
  await storeData.changeLine('71000009');
  stop();
  expect(found).toEqual([
    [undefined, undefined],
    ['71234567', '71234567'],
    ['71000009', '71000009'],
  ]);
});

it('knows of an end in another tab only by what is stored: a phone without room, or an answer, says nothing', async () => {
  const device = deviceWith({ lang: 'fr' });
  const storeData = new StoreData(device, vault);
  const full = vi.spyOn(device, 'update').mockRejectedValue(new Error('The disk is full'));
  await storeData.keepForCustomer(session);
  await storeData.keepSession();
  expect(await storeData.hasEndedElsewhere()).toBe(false);
  full.mockRestore();
  await storeData.keepSession();
  const afterwards = (stored: unknown) => {
    device.values.set('nerio', stored);
    return storeData.hasEndedElsewhere();
  };
  expect(await afterwards(session)).toBe(false);
  expect(await afterwards(undefined)).toBe(false);
  expect(await afterwards({ ...session, logged: false })).toBe(true);
  expect(await afterwards({ ...session, msisdn: '71000004' })).toBe(true);
  expect(await afterwards({ lang: 'fr' })).toBe(true);
  device.read = () => Promise.reject(new Error('It hangs'));
  expect(await storeData.hasEndedElsewhere()).toBe(false);
});

it('leaves what another tab has written in the meantime', async () => {
  const device = deviceWith(session);
  const [one, other] = [new StoreData(device, vault), new StoreData(device, vault)];
  await Promise.all([one.loadStoreData(), other.loadStoreData()]);
  await one.keepForCustomer({ class: 'CQL' });
  await other.keepForCustomer({ lang: 'en' });
  expect(device.values.get('nerio')).toEqual({ ...session, class: 'CQL', lang: 'en' });
});

it('adds nothing to what another customer has stored from another tab, nor to what a sign-out has left', async () => {
  const device = deviceWith(session);
  const [one, other] = [new StoreData(device, vault), new StoreData(device, vault)];
  await Promise.all([one.loadStoreData(), other.loadStoreData()]);
  await one.changeLine('71000002');
  await other.keepForCustomer({ accessToken: 'late' });
  expect(device.values.get('nerio')).toEqual({ ...session, msisdn: '71000002' });
  await one.clearSession();
  await other.keepForCustomer({ accessToken: 'late' });
  expect(device.values.get('nerio')).toEqual({});
});

it('takes from the phone only its own session, and leaves that of whoever has signed in in another tab', async () => {
  const device = deviceWith(session);
  const [one, other] = [new StoreData(device, vault), new StoreData(device, vault)];
  await Promise.all([one.loadStoreData(), other.loadStoreData()]);
  const next = { ...session, msisdn: '71000002' };
  await one.clearSession();
  await one.keepForCustomer(next);
  await one.keepSession();
  expect(await other.clearSession()).toBe(true);
  expect(other.data).toEqual({});
  expect(device.values.get('nerio')).toEqual(next);
  expect(await one.clearSession()).toBe(false);
  expect(device.values.get('nerio')).toEqual({});
});

it('knows of the fingerprint, and of renewed tokens, as soon as another tab has stored them', async () => {
  const device = deviceWith(session);
  const [one, other] = [new StoreData(device, vault), new StoreData(device, vault)];
  await Promise.all([one.loadStoreData(), other.loadStoreData()]);
  await one.keepForCustomer({ biometryEnabled: true, accessToken: 'new' });
  await other.takeSharedValues();
  expect([isBiometryOn.in(other), other.data.accessToken]).toEqual([true, 'new']);
});

it('takes nothing older from another tab than what it has kept itself meanwhile', async () => {
  const storeData = new StoreData(deviceWith({ ...session, biometryEnabled: false }), vault);
  await storeData.loadStoreData();
  const taken = storeData.takeSharedValues();
  await Promise.resolve();
  await Promise.resolve();
  const kept = storeData.keepForCustomer({ biometryEnabled: true });
  await Promise.all([taken, kept]);
  expect(isBiometryOn.in(storeData)).toBe(true);
});

it('keeps a session once it is whole, in place of that of somebody else', async () => {
  const device = deviceWith();
  const storeData = new StoreData(device, vault);
  await storeData.loadStoreData();
  device.values.set('nerio', { ...session, msisdn: '71000002', receivers: ['71000003'] });
  await storeData.keepForCustomer({ ...session, accessToken: 'abc' });
  expect(device.values.get('nerio')).toMatchObject({ msisdn: '71000002' });
  expect(storeData.storedCustomer.value).toBeUndefined();

  await storeData.keepSession();
  expect(storeData.storedCustomer.value).toBe('71234567');
  expect(await new StoreData(device, vault).loadStoreData()).toEqual({ ...session, accessToken: 'abc' });
});

it('keeps unreadable on the device whatever tells of the customer, also what an earlier release left open', async () => {
  const device = deviceWith({ ...session, FAVS: ['71000003'] });
  const secrets = { accessToken: 'abc', userData: { cardId: '471' }, currentUser: null };
  await new StoreData(device, vault).keepForCustomer(secrets);
  await vi.waitFor(() =>
    expect(device.values.get('nerio')).toMatchObject({ FAVS: { sealed: true, isJson: true } }),
  );
  expect(device.values.get('nerio')).toEqual({
    ...session,
    FAVS: expect.anything(),
    accessToken: { sealed: true, text: 'cba' },
    userData: { sealed: true, isJson: true, text: '}"174":"dIdrac"{' },
    currentUser: null,
  });
  expect(await new StoreData(device, vault).loadStoreData()).toEqual({
    ...session,
    ...secrets,
    FAVS: ['71000003'],
  });
});

it('keeps no session on a device that can not encrypt', async () => {
  const device = deviceWith();
  const storeData = new StoreData(device, noVault);
  await storeData.keepForCustomer({ ...session, accessToken: 'abc' });
  await storeData.keepSession();
  expect(storeData.data).toMatchObject({ logged: true, accessToken: 'abc' });
  expect(await new StoreData(device, noVault).loadStoreData()).toEqual({ lang: 'fr' });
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
  await storeData.keepForCustomer({ lang: 'en' });
  expect(attempts).toBe(3);
  expect(storeData.data.lang).toBe('en');
  expect(await new StoreData(deviceWith('damaged'), vault).loadStoreData()).toEqual({ lang: 'fr' });
});

it('keeps language and habits when the key to the session is lost', async () => {
  const device = deviceWith({ ...session, settings: { language: 'en' } });
  await new StoreData(device, vault).keepForCustomer({ accessToken: 'abc' });
  const unseal = () => Promise.reject(new Error('Another key'));
  const restarted = new StoreData(device, { ...vault, unseal } as unknown as DeviceVault);
  expect(await restarted.loadStoreData()).toEqual({ lang: 'fr', settings: { language: 'en' } });
});

it('leaves nothing of a customer who signs out on a full device', async () => {
  const device = deviceWith({ ...session, settings: { theme: 'PURPLE' } });
  const storeData = new StoreData(device, vault);
  await storeData.loadStoreData();
  const { update } = device;
  device.update = async (name, change) => {
    if (device.values.has(name)) throw new Error('The disk is full');
    return update.call(device, name, change);
  };
  await storeData.clearSession();
  expect(device.values.get('nerio')).toEqual({ settings: { theme: 'PURPLE' } });
});

it('leaves nothing of a customer either whose change of line the device had no room for', async () => {
  const device = deviceWith(session);
  const storeData = new StoreData(device, vault);
  await storeData.loadStoreData();
  const full = vi.spyOn(device, 'update').mockRejectedValue(new Error('The disk is full'));
  await storeData.changeLine('71000004');
  full.mockRestore();
  await storeData.keepForCustomer({ accessToken: 'new' });
  expect(await storeData.clearSession()).toBe(false);
  expect(device.values.get('nerio')).toEqual({});
});

it('forgets a line with its customer or before, and keeps what is the same for everybody', async () => {
  const device = deviceWith({ ...session, settings: { theme: 'PURPLE' }, receivers: ['71000003'] });
  const storeData = new StoreData(device, vault);
  await storeData.keepForDevice({ TARIFS: { COUT: 5 } });
  const forget = vi.fn();
  storeData.onLineEnd(forget);
  storeData.liveState.setLiveValue('selectedWallet', 12);

  await storeData.changeLine('71000004');
  const kept = { ...session, msisdn: '71000004', settings: { theme: 'PURPLE' } };
  expect(storeData.data).toEqual(kept);
  expect(device.values.get('nerio')).toEqual(kept);
  expect(storeData.liveState.getLiveValue('selectedWallet')).toBeUndefined();
  expect(forget).toHaveBeenCalledOnce();

  await storeData.clearSession();
  const phones = { settings: { theme: 'PURPLE' } };
  expect(storeData.data).toEqual(phones);
  expect(forget).toHaveBeenCalledTimes(2);
  expect(Object.fromEntries(device.values)).toEqual({ nerio: phones, TARIFS: { COUT: 5 } });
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

it('keeps the secret behind the key of the owner, where the device gives one', async () => {
  const secure = new SecureStore(deviceWith(), vault);
  const [owner, stranger] = await Promise.all(
    [1, 2].map((byte) => ownerKeyFrom(new Uint8Array(32).fill(byte))),
  );
  await secure.lockFor(owner);
  expect(await secure.readSecureValue(owner)).toBeNull();
  for (const pin of ['1234', '5678']) {
    await secure.writeSecureValue(pin);
    expect(await secure.readSecureValue(owner)).toBe(pin);
  }
  expect(await secure.readSecureValue()).toBeNull();
  await expect(secure.readSecureValue(stranger)).rejects.toThrow();

  await secure.lockFor(undefined);
  await secure.writeSecureValue('1234');
  expect(await secure.readSecureValue()).toBe('1234');
});

it('draws only those again who have read what changes', async () => {
  const storeData = new StoreData(deviceWith(session), vault);
  await storeData.loadStoreData();
  const drawn: unknown[] = [];
  const stop = effect(() => {
    drawn.push([storeData.data.msisdn, storeData.liveState.getLiveValue('balance')]);
  });
  await storeData.keepForCustomer({ homeAds: [1] });
  storeData.liveState.setLiveValue('zmyAccount', {});
  storeData.liveState.setLiveValue('balance', 5);
  await storeData.keepForCustomer({ msisdn: '71000004' });
  stop();
  expect(drawn).toEqual([
    ['71234567', undefined],
    ['71234567', 5],
    ['71000004', 5],
  ]);
});
