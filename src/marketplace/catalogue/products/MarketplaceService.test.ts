import { expect, test } from 'vitest';
import { fakeBackend } from '../../../testing/fakeBackend';
import { signedInStore } from '../../../testing/signedInStore';
import { MarketplaceService } from './MarketplaceService';

test('a text of the shop is fetched once, but one that is missing may come at any time', async () => {
  await signedInStore();
  const { api, answers, calls } = fakeBackend({ '/market/configuration/getValue': {} });
  const market = new MarketplaceService(api);
  expect(await market.getMarketplaceConfigValue('CGUV')).toBeUndefined();
  answers['/market/configuration/getValue'] = { value: 'Conditions' };
  for (const _visit of [2, 3]) expect(await market.getMarketplaceConfigValue('CGUV')).toBe('Conditions');
  expect(calls).toHaveLength(2);
});
