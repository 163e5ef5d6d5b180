import { signal } from '@preact/signals';
import { expect, it, test } from 'vitest';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { signedInStore } from '../../testing/signedInStore';
import { allowedWalletsFor } from './allowedWalletsFor';
import { ServiceStates } from './ServiceStates';

const TABLE = {
  'BOTTOM_NAVBAR.Z_MONEY': { state: 'open', allowWallets: 'TELCO' },
  'ZMY.SERVICES.BILLERS': { state: 'open', allowWallets: 'ZMY' },
  'TELCO.SERVICES.BUY_DATA_BUNDLES': { state: 'open', allowWallets: 'ZMY' },
  POWER: { state: 'open', allowWallets: 'TELCO' },
  GIFTS: { state: 'open' },
  WATER: { allowWallets: 'TELCO' },
};

it.each([
  ['its own', ['/zmy/'], 'POWER', 'TELCO'],
  ['that of the page that has led to it', ['/zmy/', 'POWER'], 'METER', 'TELCO'],
  ['that of the service that offers it', ['/zmy/', '/zmy/bills'], 'WATER', 'ZMY'],
  [
    'that of all bundles',
    ['/telco/', '/telco/buy-voice-data/data-bundles/'],
    'TELCO.SERVICES.PASS.NETVO',
    'ZMY',
  ],
  ['none, where the operator names none', ['/zmy/', '/zmy/bills'], 'GIFTS', ''],
  ['none of a tab', ['/zmy/'], 'WATER', undefined],
])('accounts that may pay: a service heeds %s', async (_rule, way, code, allowed) => {
  const storeData = await signedInStore();
  storeData.liveState.setLiveValue('servicesState', TABLE);
  const pages = [...way, code].map((page) => {
    const isPublished = !page.startsWith('/');
    const address = isPublished ? `/mini-services/app/${page}` : page;
    return { kind: 'page', address, props: { params: isPublished ? { page } : {} } };
  });
  container
    .bind(ServiceStates, () => new ServiceStates(storeData))
    .bind(Navigator, () => ({ entries: signal(pages) }) as unknown as Navigator);
  expect(allowedWalletsFor(code)).toBe(allowed);
});

test('a shop is not offered the airtime while the operator has said nothing', async () => {
  const storeData = await signedInStore();
  container.bind(ServiceStates, () => new ServiceStates(storeData));
  expect(allowedWalletsFor('BOTTOM_NAVBAR.QR_CODE', 'ZMY')).toBe('ZMY');
  storeData.liveState.setLiveValue('servicesState', {});
  expect(allowedWalletsFor('BOTTOM_NAVBAR.QR_CODE', 'ZMY')).toBeUndefined();
});
