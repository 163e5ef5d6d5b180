import { beforeEach, expect, it, vi } from 'vitest';
import { UsageCounts } from '../../catalogue/UsageCounts';
import { container } from '../../core/Container';
import { NavDirection, Navigator } from '../../core/navigation/Navigator';
import { StoreData } from '../../core/StoreData';
import type { DeviceVault } from '../../platform/DeviceVault';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { rootModule } from '../routes/rootModule';

const { sheet, counted } = vi.hoisted(() => ({ sheet: vi.fn(async () => false), counted: vi.fn() }));
vi.mock('../../wallet/accounts/account/wantsMoneyAccount', () => ({ wantsMoneyAccount: sheet }));

beforeEach(() => {
  sheet.mockReset().mockResolvedValue(false);
  counted.mockReset();
});

/** Where a customer ends who asks for an address. */
async function visit(address: string, customer: object): Promise<string[]> {
  const device = new MemoryJsonStore();
  device.values.set('nerio', customer);
  const navigator = new Navigator(rootModule);
  container
    .bind(Navigator, () => navigator)
    .bind(StoreData, () => new StoreData(device, { isAvailable: true } as DeviceVault))
    .bind(UsageCounts, () => ({ saveUsageCounts: counted }) as unknown as UsageCounts);
  await navigator.openRoute(address, { direction: NavDirection.REPLACE_ALL });
  // A page that a refusal opens afterwards takes its own way through the guards.
  await vi.waitFor(() => expect(navigator.entries.peek().length).toBeGreaterThan(0));
  await new Promise((resolve) => setTimeout(resolve, 20));
  return navigator.entries.peek().map((entry) => entry.address);
}

const customer = { logged: true, msisdn: '71000001', class: 'CQL' };
const withoutAccount = { ...customer, hasNotZmy: true };
const TRANSFER = '/zmy/transfert/from-wallet/';

it.each([
  ['a customer gets in', TRANSFER, customer, [TRANSFER]],
  ['a stranger sees the welcome page alone', TRANSFER, {}, ['/welcome']],
  ['a link to a transaction needs a session', '/confirm/trx/12', {}, ['/welcome']],
  ['the welcome page is open to everybody', '/welcome', {}, ['/welcome']],
  ['a module without a page of its own leads home', '/games', customer, ['/home']],
])('%s', async (_what, address, who, stack) => {
  expect(await visit(address, who)).toEqual(stack);
  expect(sheet).not.toHaveBeenCalled();
});

it('offers a money account once, and counts the use all the same', async () => {
  expect(await visit(TRANSFER, withoutAccount)).toEqual(['/home']);
  expect(sheet).toHaveBeenCalledOnce();
  expect(counted).toHaveBeenCalledWith('ZMY.SERVICES.TRANSFERT');
});

it('leaves the registration on top of home when the offer is taken', async () => {
  sheet.mockResolvedValue(true);
  expect(await visit(TRANSFER, withoutAccount)).toEqual(['/home', '/account/zmy/self?action=som']);
});

it('opens no page for a customer of another class', async () => {
  const airtime = '/telco/buy-voice-data/p2p-transfert';
  await expect(visit(airtime, { ...customer, class: 'OTT' })).rejects.toThrow(airtime);
  expect(await visit(airtime, customer)).toEqual([airtime]);
});
