import { beforeEach, expect, it, vi } from 'vitest';
import { readConfigsFrom } from '../../backend/configValue';
import { KeepAlive } from '../../backend/KeepAlive';
import { dismissNetworkBanner, networkBanner } from '../../backend/networkBanner';
import { noteAnswer, noteLoss } from '../../backend/networkReturns';
import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import { ServiceStates } from '../../catalogue/states/ServiceStates';
import { UsageCounts } from '../../catalogue/UsageCounts';
import { container } from '../../core/Container';
import { splitAddress } from '../../core/navigation/address';
import { NavDirection, Navigator } from '../../core/navigation/Navigator';
import { StoreData } from '../../core/StoreData';
import type { DeviceVault } from '../../platform/DeviceVault';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { isAccountMissingNow } from '../../session/moneyAccount/moneyState';
import { ZmyAccount } from '../../session/moneyAccount/ZmyAccount';
import { rootModule } from '../routes/rootModule';

const { sheet, counted, hasAccountNow } = vi.hoisted(() => ({
  sheet: vi.fn(async () => false),
  counted: vi.fn(),
  hasAccountNow: vi.fn(async (): Promise<boolean | undefined> => undefined),
}));
vi.mock('../../money/invitation/wantsMoneyAccount', () => ({ wantsMoneyAccount: sheet }));

beforeEach(() => {
  sheet.mockReset().mockResolvedValue(false);
  counted.mockReset();
  readConfigsFrom({ valueOf: () => undefined });
  vi.stubGlobal('navigator', { onLine: true });
  dismissNetworkBanner();
});

/** Asks for an address, and tells where the customer is then: a refusal may open a page of its own a little later. */
async function visit(address: string, customer: object): Promise<() => string[]> {
  const device = new MemoryJsonStore();
  device.values.set('nerio', customer);
  const navigator = new Navigator(rootModule);
  container
    .bind(Navigator, () => navigator)
    .bind(StoreData, () => new StoreData(device, { isAvailable: true } as DeviceVault))
    .bind(ServiceStates, (it) => new ServiceStates(it.get(StoreData)))
    .bind(ServiceCatalogue, () => ({ refusalOf: async () => undefined }) as unknown as ServiceCatalogue)
    .bind(ZmyAccount, (it) => {
      const checkRegistrantZmyState = async () => {
        const isThere = await hasAccountNow();
        if (isThere !== undefined) isAccountMissingNow.set(it.get(StoreData), !isThere);
      };
      return { checkRegistrantZmyState } as unknown as ZmyAccount;
    })
    .bind(KeepAlive, () => ({ pingSession: async () => true }) as unknown as KeepAlive)
    .bind(UsageCounts, () => ({ saveUsageCounts: counted }) as unknown as UsageCounts);
  await navigator.openRoute(address, { direction: NavDirection.REPLACE_ALL });
  return () => navigator.entries.peek().map((entry) => entry.address);
}

const customer = { logged: true, msisdn: '71000001', class: 'CQL' };
const withoutAccount = { ...customer, hasNotZmy: true };
const TRANSFER = '/zmy/transfert/from-wallet/';

it.each([
  ['a customer gets in', TRANSFER, customer, [TRANSFER]],
  ['a stranger sees the welcome page alone', TRANSFER, {}, ['/welcome']],
  ['a link to a transaction needs a session', '/confirm/trx/12', {}, ['/welcome']],
  ['the welcome page is open to everybody', '/welcome', {}, ['/welcome']],
  ['a signed-in customer has no business there', '/welcome', customer, ['/home']],
  ['nor at the login page, whatever the link', '/login?token=abc', customer, ['/home']],
  ['a module without a page of its own leads home', '/games', customer, ['/home']],
])('%s', async (_what, address, who, stack) => {
  await expect.poll(await visit(address, who)).toEqual(stack);
  expect(sheet).not.toHaveBeenCalled();
});

it('tells at each page that there is no network, if the operator wants it told', async () => {
  await visit('/agencies', customer);
  expect(networkBanner.value).toBeNull();
  vi.stubGlobal('navigator', { onLine: false });
  readConfigsFrom({ valueOf: () => false as never });
  await visit('/agencies', customer);
  expect(networkBanner.value).toBeNull();
  readConfigsFrom({ valueOf: () => undefined });
  await visit('/agencies', customer);
  expect(networkBanner.value).toBe('none');

  // A used-up bundle leaves the phone on line.
  vi.useFakeTimers();
  vi.stubGlobal('navigator', { onLine: true });
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('no way')));
  noteLoss('a page');
  const shownAfter = async (ms: number) => {
    await vi.advanceTimersByTimeAsync(ms);
    return networkBanner.value;
  };
  dismissNetworkBanner();
  await visit('/agencies', customer);
  expect(await shownAfter(5000)).toBe('other');

  // On a slow network, or while the app's host is under repair, the back end answers all the same.
  dismissNetworkBanner();
  await visit('/agencies', customer);
  expect(await shownAfter(2000)).toBeNull();
  noteAnswer('another page');
  expect(await shownAfter(5000)).toBeNull();
  vi.useRealTimers();
});

it.each([
  '/account/zmy/unlock-account',
  '/account/zmy/change-pin',
  '/account/zmy/forgot-pin',
  '/account/zmy/reset-pin',
  '/selfsom',
])('whoever has no money account is offered one, and asked for no PIN of it: %s', async (address) => {
  await expect.poll(await visit(address, withoutAccount)).toEqual(['/home']);
  await expect.poll(() => sheet).toHaveBeenCalledOnce();
  await expect.poll(await visit(address, customer)).toEqual([address]);
});

it('offers a money account once, and counts the use all the same', async () => {
  await expect.poll(await visit(TRANSFER, withoutAccount)).toEqual(['/home']);
  await expect.poll(() => sheet).toHaveBeenCalledOnce();
  expect(counted).toHaveBeenCalledWith('ZMY.SERVICES.TRANSFERT');
});

it('believes in no missing account that an agent may have opened since the last visit', async () => {
  hasAccountNow.mockResolvedValueOnce(true);
  await expect.poll(await visit(TRANSFER, withoutAccount)).toEqual([TRANSFER]);
  expect(sheet).not.toHaveBeenCalled();
});

it('leaves the registration on top of home when the offer is taken', async () => {
  sheet.mockResolvedValue(true);
  await expect.poll(await visit(TRANSFER, withoutAccount)).toEqual(['/home', '/account/zmy/self?action=som']);
});

it.each([
  ['a newcomer', {}, '/onboarding', '/welcome'],
  ['a customer', customer, '/agencies', '/home'],
])('a short link brings %s to the page that it names', async (_who, who, target, beneath) => {
  vi.stubGlobal('location', { origin: 'https://yondo.example' });
  readConfigsFrom({ valueOf: () => ({ summer: target }) as never });
  const shown = await visit('/handle/summer', who);
  await expect.poll(() => shown().map((address) => splitAddress(address).path)).toEqual([beneath, target]);
});

it('opens no page for a customer of another class', async () => {
  const airtime = '/telco/buy-voice-data/p2p-transfert';
  await expect(visit(airtime, { ...customer, class: 'OTT' })).rejects.toThrow(airtime);
  await expect.poll(await visit(airtime, customer)).toEqual([airtime]);
});
