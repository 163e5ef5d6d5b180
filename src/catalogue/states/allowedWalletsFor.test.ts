/*
 * Checks which rule about paying accounts wins when a service has its own entry, belongs to
 * another or shares its page. `catalogueWith` sets up the operator's table that
 * `allowedWalletsFor` then reads through the container, so it has to be awaited first.
 */
import { expect, it, test } from 'vitest';
import { catalogueWith } from '../../testing/catalogueWith';
import { allowedWalletsFor } from './allowedWalletsFor';

/**
 * WATER has no state and so doesn't count as open: its own TELCO is passed over for the ZMY of the
 * bills. GIFTS is open without a rule, which gives an empty text and ends the search there.
 */
const TABLE = {
  'BOTTOM_NAVBAR.Z_MONEY': { state: 'open', allowWallets: 'TELCO' },
  'ZMY.SERVICES.BILLERS': { state: 'open', allowWallets: 'ZMY' },
  'TELCO.SERVICES.BUY_DATA_BUNDLES': { state: 'open', allowWallets: 'ZMY' },
  POWER: { state: 'open', allowWallets: 'TELCO' },
  GIFTS: { state: 'open' },
  WATER: { allowWallets: 'TELCO' },
};

it.each([
  ['its own', 'POWER', 'TELCO'],
  ['that of the service whose page it is', 'METER', 'TELCO'],
  ['that of all bills', 'WATER', 'ZMY'],
  ['that of all bundles', 'TELCO.SERVICES.PASS.NETVO', 'ZMY'],
  ['none, where the operator names none', 'GIFTS', ''],
  ['none of a tab', 'ZMY.SERVICES.CASHIN', undefined],
])('accounts that may pay: a service heeds %s', async (_rule, id, allowed) => {
  const { published } = await catalogueWith(TABLE);
  // The BILLERS in the tag makes the bills hub an owner of these services.
  const bill = (code: string) => ({ code, name: code, tag: 'HOME;BILLERS', weight: 0 });
  published.list.value = ['POWER', 'WATER', 'GIFTS'].map(bill);
  published.pages.value = new Map([['POWER', ['METER']]]);
  expect(allowedWalletsFor(id)).toBe(allowed);
});

// An empty rule or ALL sets no limit, so ZMY wins over both. A service that is closed or has no
// entry gives no rule: in the fourth case the closed tab's ZMY is ignored and ALL is left.
it.each([
  ['ZMY', { state: 'open', allowWallets: 'ALL' }, { state: 'open', allowWallets: 'ZMY' }],
  ['ZMY', { state: 'open', allowWallets: 'ZMY' }, { state: 'open' }],
  ['ZMY', undefined, { state: 'open', allowWallets: 'ZMY' }],
  ['ALL', { state: 'closed', allowWallets: 'ZMY' }, { state: 'open', allowWallets: 'ALL' }],
  ['ZMY', { state: 'open', allowWallets: 'ZMY' }, { state: 'closed', allowWallets: 'TELCO' }],
])('%s pays on a page that two services have, with %j and %j', async (allowed, tab, payment) => {
  await catalogueWith({ 'BOTTOM_NAVBAR.QR_CODE': tab, 'ZMY.SERVICES.PAY_WITH_QRCODE': payment });
  expect(allowedWalletsFor('BOTTOM_NAVBAR.QR_CODE')).toBe(allowed);
});

test('a shop is not offered the airtime while the operator has said nothing', async () => {
  const { storeData } = await catalogueWith();
  expect(allowedWalletsFor('BOTTOM_NAVBAR.QR_CODE', 'ZMY')).toBe('ZMY');
  // Even an empty table counts as known, so the fallback no longer applies and no open service is
  // found.
  storeData.liveState.setLiveValue('servicesState', {});
  expect(allowedWalletsFor('BOTTOM_NAVBAR.QR_CODE', 'ZMY')).toBeUndefined();
});
