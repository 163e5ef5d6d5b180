/*
 * Checks which addresses count as closed when the operator closes certain services, both built-in
 * and published. `closing` makes the table, `catalogueWith` puts it in place, and `closedAt` then
 * resolves to undefined for an address that is open.
 */
import { expect, it } from 'vitest';
import { catalogueWith } from '../../testing/catalogueWith';
import { closedAt } from './closedAt';

const QR_CODE = 'BOTTOM_NAVBAR.QR_CODE';
const QR_PAYMENT = 'ZMY.SERVICES.PAY_WITH_QRCODE';
const IDENTIFICATION = 'ALL.SELF_IDENTIFICATIONS';
const DATA = 'TELCO.SERVICES.BUY_DATA_BUNDLES';

// A query or a trailing slash makes no difference to the cash-out page, but the identification is
// told apart by its `action`. The page that both QR services have stays open while one of them is,
// and closes when both are closed.
it.each([
  ['ZMY.SERVICES.CASHOUT', '/zmy/cashout?amount=5', true],
  ['ZMY.SERVICES.CASHOUT', '/zmy/cashout/', true],
  [DATA, '/telco/buy-voice-data/data-bundles', true],
  [DATA, '/telco/buy-voice-data/data-bundles/netvo', false],
  ['TELCO.SERVICES.LOYALTY', '/loyalty', true],
  ['GAMES.WHEEL_OF_FORTUNE', '/games/wof/KGSI-2207', true],
  [QR_CODE, '/zmy/qrcode-payment/', false],
  [`${QR_CODE} ${QR_PAYMENT}`, '/zmy/qrcode-payment/QRCARD', true],
  [IDENTIFICATION, '/account/zmy/self?action=identification', true],
  [IDENTIFICATION, '/account/zmy/self?action=som', false],
  [IDENTIFICATION, '/account/zmy/self', false],
  ['BOTTOM_NAVBAR.SHOP', '/marketplace/detailed-sva/10', true],
  ['BOTTOM_NAVBAR.SHOP', '/marketplace/my-order', false],
  ['TELCO.SERVICES.HOME_INTERNET', '/telco/corvane-internet/', true],
])('with %s closed, %s is closed: %s', async (closed, address, isClosed) => {
  await catalogueWith(closing(...closed.split(' ')));
  expect((await closedAt(address)) !== undefined).toBe(isClosed);
});

it('a published service closes its pages, once it is known that no open one has them', async () => {
  const { published } = await catalogueWith(closing('GUIDE', 'SECRETS'));
  const isClosed = async (code: string) => (await closedAt(`/mini-services/app/${code}`)) !== undefined;
  published.list.value = ['GUIDE', 'FEES'].map((code) => ({ code, name: code, weight: 0 }));
  published.pages.value = new Map([['GUIDE', ['TOWNS', 'HELP']]]);
  // SECRETS is closed by its table entry alone, without being in the list. TOWNS still counts as
  // open, because the pages of FEES aren't known yet and might include it.
  expect([await isClosed('GUIDE'), await isClosed('SECRETS'), await isClosed('TOWNS')]).toEqual([
    true,
    true,
    false,
  ]);
  // Now FEES has its pages too: TOWNS belongs to GUIDE alone and closes, while HELP is kept open
  // by FEES.
  published.pages.value = new Map([...published.pages.value, ['FEES', ['HELP']]]);
  expect([await isClosed('TOWNS'), await isClosed('HELP')]).toEqual([true, false]);
});

/**
 * Declared last, it can be used only inside the test callbacks, which run once the module has
 * loaded; a table of cases above would be evaluated too early.
 */
const closing = (...ids: string[]) => Object.fromEntries(ids.map((id) => [id, { state: 'closed' }]));
