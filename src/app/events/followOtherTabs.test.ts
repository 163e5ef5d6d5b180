import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { isPaymentSent } from '../../core/paymentUnderWay';
import { StoreData } from '../../core/StoreData';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { restartApp } from '../../platform/restartApp';
import { fakeVault } from '../../testing/fakeVault';
import { followOtherTabs } from './followOtherTabs';

vi.mock('../../platform/restartApp');

const NALEDI = { logged: true, msisdn: '71000001' };
const channels: BroadcastChannel[] = [];
let phone: MemoryJsonStore;

beforeEach(async () => {
  vi.mocked(restartApp).mockClear();
  const Channel = BroadcastChannel;
  vi.stubGlobal('BroadcastChannel', function open(name: string) {
    channels.push(new Channel(name));
    return channels.at(-1);
  });
  phone = new MemoryJsonStore();
  await phone.update('nerio', () => NALEDI);
});

afterEach(() => {
  for (const channel of channels) channel.close();
  vi.unstubAllGlobals();
});

const openTab = () => {
  const tab = new StoreData(phone, fakeVault);
  return { tab, isReady: followOtherTabs(tab) };
};

it('a tab that is still starting when its customer signs out in another one starts anew', async () => {
  const { tab: other, isReady } = openTab();
  await isReady;
  // It has read the session, and its first page is on its way.
  openTab();
  await other.clearSession();
  await vi.waitFor(() => expect(restartApp).toHaveBeenCalled());
});

it('a tab whose own writing hangs starts anew all the same', async () => {
  const { tab, isReady } = openTab();
  await isReady;
  vi.spyOn(phone, 'update').mockReturnValueOnce(new Promise(() => {}));
  await tab.keepForCustomer({ cart: 'full' });
  await openTab().tab.clearSession();
  await vi.waitFor(() => expect(restartApp).toHaveBeenCalled(), 5000);
});

it('a change of customer waits for the word about money, and renewed tokens start nothing anew', async () => {
  const [{ tab }, { tab: other, isReady }] = [openTab(), openTab()];
  await isReady;
  await other.keepForCustomer({ accessToken: 'new' });
  await vi.waitFor(() => expect(tab.data.accessToken).toBe('new'));
  isPaymentSent.value = true;
  await other.changeLine('71000004');
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(restartApp).not.toHaveBeenCalled();
  isPaymentSent.value = false;
  await vi.waitFor(() => expect(restartApp).toHaveBeenCalled());
});

it('a tab that only now finds its session over starts nobody anew who has signed in since', async () => {
  const { tab: former, isReady } = openTab();
  await isReady;
  await phone.update('nerio', () => ({ ...NALEDI, msisdn: '71000002' }));
  await openTab().isReady;
  await former.clearSession();
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(restartApp).not.toHaveBeenCalled();
});
