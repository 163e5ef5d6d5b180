import { expect, test } from 'vitest';
import type { StoreData } from '../../../core/StoreData';
import { inTime } from '../../../core/values/inTime';
import { signedInStore } from '../../../testing/signedInStore';
import type { MarketplaceClient } from '../MarketplaceClient';
import type { MarketplaceService } from '../products/MarketplaceService';
import { MarketplaceMenu } from './MarketplaceMenu';

type GetConfig = () => Promise<string | undefined>;

async function loadMenu(
  profile: string | undefined,
  config?: string | GetConfig,
  phone?: StoreData,
): Promise<MarketplaceMenu> {
  const getMarketplaceConfigValue = typeof config === 'function' ? config : async () => config;
  const market = { getMarketplaceConfigValue } as unknown as MarketplaceService;
  const menu = new MarketplaceMenu(
    market,
    { profile } as MarketplaceClient,
    phone ?? (await signedInStore()),
  );
  await inTime(menu.load(), 50);
  return menu;
}

async function menuFor(profile: string | undefined, config?: string): Promise<string[]> {
  return (await loadMenu(profile, config)).visibleEntries.map(({ key }) => key);
}

test('who delivers sees the deliveries, however the profile is written', async () => {
  expect(await menuFor('livreur')).toHaveLength(10);
  expect(await menuFor(undefined)).not.toContain('DELIVERY_ITINERARY.TITLE');
});

test('the operator’s own menu takes the place of the app’s, unless a part of it can’t be read', async () => {
  const entries = [
    { key: 'MY_ORDER', weight: '3' },
    { key: 'STAFF', profile: ['ADMIN'] },
  ];
  expect(await menuFor(undefined, JSON.stringify(entries))).toEqual(['MY_ORDER']);
  expect(await menuFor('admin', JSON.stringify(entries))).toEqual(['MY_ORDER', 'STAFF']);
  const single = JSON.stringify([...entries, { key: 'TEAM', profile: 'ADMIN' }]);
  expect(await menuFor(undefined, single)).toEqual(['MY_ORDER']);
  expect(await menuFor('admin', single)).toEqual(['MY_ORDER', 'STAFF', 'TEAM']);
  for (const unreadable of [JSON.stringify([...entries, { deeplink: 'x' }]), 'no JSON', '{}']) {
    expect(await menuFor(undefined, unreadable)).toHaveLength(9);
  }
});

test('a menu that the operator takes back is gone at once', async () => {
  const phone = await signedInStore();
  await loadMenu(undefined, JSON.stringify([{ key: 'MY_ORDER' }]), phone);
  expect((await loadMenu(undefined, undefined, phone)).visibleEntries).toHaveLength(9);
});

test.each([
  ['delivery-itinerary', 'livreur', [true, true, true]],
  ['delivery-itinerary', 'courier', [false, false, true]],
  ['delivery-itinerary', undefined, [false, false, false]],
  ['qrcode-validation', 'courier', [true, true, true]],
  ['qrcode-validation', undefined, [true, true, false]],
])(
  'with no menu of the operator’s, one for all and one for couriers, %s is for a %s: %j',
  async (page, profile, isFor) => {
    const menu = (only?: string[]) => JSON.stringify([{ key: 'X', deeplink: page, profile: only }]);
    const menus = [undefined, menu(), menu(['COURIER'])].map((config) => loadMenu(profile, config));
    const path = `/marketplace/${page}/`;
    expect((await Promise.all(menus)).map((each) => each.isFor(path))).toEqual(isFor);
  },
);

test.each<[string, GetConfig]>([
  ['fails', () => Promise.reject(new Error('Panne'))],
  ['hangs', () => new Promise(() => {})],
])(
  'a steward who comes back while the menu %s still gets to the doors; a phone that never had one lets nobody in',
  async (_, fail) => {
    const phone = await signedInStore();
    const doors = '/marketplace/qrcode-validation';
    const isLetIn = async () => (await loadMenu('courier', fail, phone)).isFor(doors);
    expect(await isLetIn()).toBe(false);
    await loadMenu(
      'courier',
      JSON.stringify([{ key: 'X', deeplink: 'qrcode-validation', profile: ['COURIER'] }]),
      phone,
    );
    expect([await isLetIn(), (await loadMenu('buyer', fail, phone)).isFor(doors)]).toEqual([true, false]);
  },
);
