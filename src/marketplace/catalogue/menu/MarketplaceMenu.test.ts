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

test('only agents see where customers live, even where the menu forgets to say so', async () => {
  const own = (profile?: string[]) => JSON.stringify([{ key: 'X', deeplink: 'delivery-itinerary', profile }]);
  const seen = ['livreur', 'courier', 'ADMIN', undefined].map(async (profile) => [
    (await loadMenu(profile)).isDeliveryAgent,
    (await loadMenu(profile, own())).isDeliveryAgent,
    (await loadMenu(profile, own(['COURIER']))).isDeliveryAgent,
  ]);
  expect(await Promise.all(seen)).toEqual([
    [true, true, true],
    [false, false, true],
    [false, false, false],
    [false, false, false],
  ]);
});
