import { signal } from '@preact/signals';
import { beforeEach, expect, test, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { configValue } from '../../../backend/configValue';
import { AppConfig } from '../../../core/AppConfig';
import { container } from '../../../core/Container';
import type { Texts } from '../../../core/navigation/route';
import { SettingsStore } from '../../../core/SettingsStore';
import type { StoreData } from '../../../core/StoreData';
import type { Payer } from '../../../payment/Payment';
import { pay } from '../../../payment/pay';
import { fakeBackend } from '../../../testing/fakeBackend';
import { signedInStore } from '../../../testing/signedInStore';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import type { FavoriteItem } from '../../../widgets/favorites/FavoriteItem';
import { FavoritesRepository } from '../../../widgets/favorites/FavoritesRepository';
import { AirtimeStore } from './AirtimeStore';
import { AIRTIME_FORMS, type AirtimeFormName } from './airtimeForms';

vi.mock('../../../backend/configValue', () => ({ configValue: vi.fn(), isConfigKnown: () => false }));
vi.mock('./askLinePin', () => ({ askLinePin: async () => 'typed' }));
vi.mock('../../../payment/pay', () => ({ pay: vi.fn() }));
vi.mock('../../../widgets/dialogs/showErrorDialog', () => ({ showErrorDialog: vi.fn() }));
vi.mock('../../../widgets/format/formatMoney', () => ({ formatMoney: String }));
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
vi.mock('../../../core/translations/translate', () => ({
  translate: (key: string, { params = {} } = {}) => [key, ...Object.values(params)].join(' '),
}));

let storeData: StoreData;
beforeEach(async () => {
  vi.clearAllMocks();
  vi.mocked(pay).mockResolvedValue('refused');
  storeData = await signedInStore();
  container.bind(ApiClient, () => fakeBackend({ '/configs': [{ key: 'BONUS_WALLET_IDS', value: '6' }] }).api);
  vi.mocked(configValue).mockImplementation(
    ((_key: string, _kind: string, value: unknown) => value) as never,
  );
});

const open = (form: AirtimeFormName) => new AirtimeStore(AIRTIME_FORMS[form], () => {});
const byMoney: Payer = { msisdn: '71000001', wallet: '21', canal: 'ZMY', pin: '~2468' };
const byAirtime: Payer = { msisdn: '71000001', wallet: 'TELCO', canal: 'TELCO', pin: '~8695' };
/** What would be sent; nothing when no payment has begun. */
const sent = (payer = byMoney) => vi.mocked(pay).mock.lastCall?.[0].order(payer);

test.each<[AirtimeFormName, string, string, string]>([
  ['bonus', '71000002', '99', 'TRANSFERT_PAGE.PLEASE_CHOOSE_BETWEEN 100 5000'],
  ['bonus', '71000002', '100', '71000002 100'],
  ['bonus', '+267 71 00 00 02', '1 000', '71000002 1000'],
  ['bonus', '71000002', '5001', 'TRANSFERT_PAGE.PLEASE_CHOOSE_BETWEEN 100 5000'],
  ['bonus', '+267 71000001', '500', 'BUY_FORFAIT_AND_DATA.SELF_MSISDN_NOT_AUTHORIZED'],
  ['bonus', '81000002', '500', 'BUY_FORFAIT_AND_DATA.UNAUTHORIZED_NUMBER'],
  ['topUp', '7212345', '20', 'PHONE_FIELD.MISSING_DIGITS 8'],
  ['topUp', '71000001', '500', '71000001 500'],
  ['topUp', '71-00-00-02', '501', 'TRANSFERT_PAGE.PLEASE_CHOOSE_BETWEEN 2 500'],
  ['topUp', '71000002', '1,5', 'AMOUNT_FAULT.DECIMALS'],
  ['transfer', '71000001', '5', 'BUY_FORFAIT_AND_DATA.SELF_MSISDN_NOT_AUTHORIZED'],
  ['landlineTopUp', '+267 391-23-45', '20', '3912345 20'],
  ['landlineTopUp', '39-12-34', '20', 'PHONE_FIELD.MISSING_DIGITS 7'],
  // The operator's pattern fits its first seven digits.
  ['landlineTopUp', '71000002', '20', 'BUY_FORFAIT_AND_DATA.WRONG_LANDLINE'],
])('%s: %s gets %s: %s', async (form, number, amount, expected) => {
  const store = open(form);
  await store.receiverChoice.choose({ msisdn: number });
  store.amountEntry.text.value = amount;
  await store.submit();
  const { receiver, receiverMsisdn, amount: sum } = sent()?.body ?? {};
  const problem = store.receiverChoice.problem.value ?? store.amountEntry.error.value;
  expect(problem ?? [receiver ?? receiverMsisdn, sum].join(' ')).toBe(expected);
});

test('goes by the operator’s limits from the moment they come, though the page is open already', () => {
  const values = signal<Record<string, unknown>>({});
  vi.mocked(configValue).mockImplementation(
    ((key: string, _kind: string, usual: unknown) => values.value[key] ?? usual) as never,
  );
  const { amountEntry } = open('topUp');
  amountEntry.text.value = '600';
  expect(amountEntry.isReady.value).toBe(false);
  values.value = { TOPUP_MAX_AUTHORIZED_AMOUNT: 1000 };
  expect(amountEntry.isReady.value).toBe(true);
});

test.each([
  ['wants it', [{ key: 'PIN_P2P', value: 'true' }], 'typed'],
  ['says nothing', [], '8695'],
  ['can’t be asked', new Error('offline'), 'typed'],
])('the first transfer asks for the PIN of the line where the operator %s', async (_case, answer, pin) => {
  container
    .bind(ApiClient, () => fakeBackend({ '/configs': answer }).api)
    .bind(AppConfig, () => new AppConfig({ baseUrl: '', apiUrl: '', linePin: '8695' }));
  const store = open('transfer');
  await store.receiverChoice.choose({ msisdn: '71000002' });
  store.amountEntry.text.value = '5';
  await store.submit();
  expect(await vi.mocked(pay).mock.lastCall?.[0].askPin?.('TELCO')).toBe(pin);
});

test('keeps the operator’s bounds for a bonus, one by one', () => {
  storeData.liveState.setLiveValue('appBoundValues', { P2PCREDIT_MAX_AMOUNT: 2000 });
  const { limits, maxLength } = open('bonus').amountEntry.rules.value;
  expect([limits, maxLength]).toEqual([{ minAmount: 100, maxAmount: 2000 }, 9]);
});

test.each<[AirtimeFormName, Record<string, string>, string | undefined]>([
  ['topUp', { to: '+26771000002', amount: '20' }, '71000002'],
  ['topUp', { _bot: 'true', amount: '20' }, '71000001'],
  ['topUp', { to: '71000002', amount: '0' }, undefined],
  ['topUp', { to: '71000002', amount: 'abc' }, undefined],
  ['topUp', { to: '71000002', amount: '-50' }, undefined],
  ['topUp', { to: '71000002', amount: '501' }, undefined],
  ['topUp', { to: '5', amount: '20' }, undefined],
  // One tap sends airtime that nobody asks a PIN for: a link doesn't bring it that far.
  ['transfer', { to: '71000002', amount: '20' }, undefined],
])('a link to %s with %j leads to the confirmation for %s', async (form, link, receiver) => {
  await open(form).start(link);
  expect(sent()?.body.receiver).toBe(receiver);
});

test.each<Texts>([{ _bot: 'true' }, { to: '71000001' }])(
  'after airtime only the assistant’s customers leave the page: %j',
  async (link) => {
    await container.get(SettingsStore).saveSettings({ leftPageAfterOperation: true });
    const leavePage = vi.fn();
    await new AirtimeStore(AIRTIME_FORMS.topUp, leavePage).start({ amount: '20', ...link });
    vi.mocked(pay).mock.lastCall?.[0].leave?.();
    expect(leavePage).toHaveBeenCalledTimes('_bot' in link ? 1 : 0);
  },
);

test('whoever got airtime is offered the next time, and nobody whom only a link has named', async () => {
  const kept: unknown[] = [];
  const addFavorite = async ({ key, value }: FavoriteItem) => kept.push([key, value]);
  const favorites = { addFavorite, readLocalFavorites: () => [] };
  container.bind(FavoritesRepository, () => favorites as unknown as FavoritesRepository);
  for (const to of ['71000003', '71000002', '71000001']) {
    await open('topUp').start({ to, amount: '20' });
    if (to !== '71000003') await vi.mocked(pay).mock.lastCall?.[0].onSent?.();
  }
  expect(kept).toEqual([['FAVS.SERVICES.VOICE', '71000002']]);
});

test('a landline is paid from the chosen wallet, or from line to line', async () => {
  const store = open('landlineTopUp');
  await store.start({ to: '3912345', amount: '20' });
  expect(sent(byMoney)).toMatchObject({
    path: '/purchase-manager/purchase/credit',
    body: { walletCode: '21', pin: '~2468' },
  });
  expect(sent(byAirtime)).toMatchObject({
    path: '/wallet-manager/transaction/telco/p2p',
    hasOtherPin: true,
    body: { receiver: '3912345', msisdn: '71000001', amount: '20', secret: '~8695' },
  });
});

test.each<[string, unknown, string, { said?: string; pays: boolean }]>([
  [
    'one covers it',
    [
      ['a', '200'],
      ['b', '500'],
    ],
    '6;197',
    { pays: true },
  ],
  [
    'none covers it, all of them together would',
    [
      ['a', '200'],
      ['b', '200'],
    ],
    '6;197',
    { pays: false, said: 'BONUS_TRANSFER.TOO_LITTLE' },
  ],
  [
    'the only one that holds it has expired',
    [
      ['Week-end', '500', true],
      ['Nuit', '200'],
    ],
    '6;197',
    { pays: false, said: 'BONUS_TRANSFER.ONLY_EXPIRED' },
  ],
  ['no answer', new Error('offline'), '6;197', { pays: false, said: 'BONUS_TRANSFER.NO_BALANCES' }],
  ['the operator has one only', new Error('not asked'), '6', { pays: true }],
])('300 from the bonuses: %s', async (_case, rows, ids, expected) => {
  const answer = Array.isArray(rows)
    ? rows.map(([title, amount, expired]) => ({ title, amount, expired }))
    : rows;
  const configs = [{ key: 'BONUS_WALLET_IDS', value: ids }];
  container.bind(ApiClient, () => fakeBackend({ '/bonusState': answer, '/configs': configs }).api);
  const store = open('bonus');
  await store.receiverChoice.choose({ msisdn: '71000002' });
  store.amountEntry.text.value = '300';
  await store.submit();
  expect(vi.mocked(showErrorDialog).mock.lastCall?.[0]).toBe(expected.said);
  expect(vi.mocked(pay).mock.calls.length > 0).toBe(expected.pays);
});
