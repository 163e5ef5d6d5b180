import { expect, test } from 'vitest';
import type { MarketplaceClient } from '../MarketplaceClient';
import type { MarketplaceService } from '../products/MarketplaceService';
import { MarketplaceMenu } from './MarketplaceMenu';

async function loadMenu(profile: string | undefined, config?: string): Promise<MarketplaceMenu> {
  const market = { getMarketplaceConfigValue: async () => config } as unknown as MarketplaceService;
  const menu = new MarketplaceMenu(market, { profile } as MarketplaceClient);
  await menu.load();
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
  for (const unreadable of [JSON.stringify([...entries, { deeplink: 'x' }]), 'no JSON', '{}']) {
    expect(await menuFor(undefined, unreadable)).toHaveLength(9);
  }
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
