import { beforeEach, describe, expect, it, test, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { configValue } from '../../../backend/configValue';
import { container } from '../../../core/Container';
import type { StoreData } from '../../../core/StoreData';
import { pay } from '../../../payment/pay';
import { fakeBackend, signedInStore } from '../../../testing/fakeBackend';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { BonusTransferStore } from './BonusTransferStore';
import { runBonusTransfer } from './runBonusTransfer';

vi.mock('../../../backend/configValue', () => ({ configValue: vi.fn() }));
vi.mock('../../../payment/pay', () => ({ pay: vi.fn() }));
vi.mock('../../../widgets/dialogs/showErrorDialog', () => ({ showErrorDialog: vi.fn() }));
vi.mock('../../../widgets/format/formatMoney', () => ({ formatMoney: String }));
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
vi.mock('../../../core/translations/translate', () => ({
  translate: (key: string, { params = {} } = {}) => [key, ...Object.values(params)].join(' '),
}));

vi.mock('../../../widgets/format/formatMoney', () => ({ formatMoney: String }));

let storeData: StoreData;
beforeEach(async () => {
  vi.clearAllMocks();
  storeData = await signedInStore();
  vi.mocked(configValue).mockImplementation(
    ((_key: string, _kind: string, value: unknown) => value) as never,
  );
});

describe('who gets how much', () => {
  const readForm = async (number: string, amount: string) => {
    const form = new BonusTransferStore(storeData);
    await form.receiverChoice.choose({ msisdn: number });
    form.amountEntry.text.value = amount;
    return form.receiverChoice.problem.value ?? form.takeTransfer()?.amount ?? form.amountEntry.error.value;
  };

  it.each([
    ['71000002', '99', 'TRANSFERT_PAGE.PLEASE_CHOOSE_BETWEEN 100 5000'],
    ['71000002', '100', 100],
    ['+267 71 00 00 02', '1 000', 1000],
    ['71000002', '5001', 'TRANSFERT_PAGE.PLEASE_CHOOSE_BETWEEN 100 5000'],
    ['+267 71000001', '500', 'BUY_FORFAIT_AND_DATA.SELF_MSISDN_NOT_AUTHORIZED'],
    ['81000002', '500', 'BUY_FORFAIT_AND_DATA.UNAUTHORIZED_NUMBER'],
  ])('%j gets %j: %s', async (number, amount, expected) => {
    expect(await readForm(number, amount)).toBe(expected);
  });

  it('keeps the operator’s bounds, one by one', async () => {
    storeData.liveState.setLiveValue('appBoundValues', { P2PCREDIT_MAX_AMOUNT: 2000 });
    expect(await readForm('71000002', '2500')).toBe('TRANSFERT_PAGE.PLEASE_CHOOSE_BETWEEN 100 2000');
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
  ['no answer', new Error('offline'), '6;197', { pays: false, said: 'BONUS_TRANSFER.NO_BALANCES' }],
  ['the operator has one only', new Error('not asked'), '6', { pays: true }],
])('300 from the bonuses: %s', async (_case, rows, ids, expected) => {
  const answer = Array.isArray(rows) ? rows.map(([title, amount]) => ({ title, amount })) : rows;
  const configs = [{ key: 'BONUS_WALLET_IDS', value: ids }];
  container.bind(ApiClient, () => fakeBackend({ '/bonusState': answer, '/configs': configs }).api);
  const form = new BonusTransferStore(storeData);
  await form.receiverChoice.choose({ msisdn: '71000002' });
  form.amountEntry.text.value = '300';
  await runBonusTransfer(form.takeTransfer()!);
  expect(vi.mocked(showErrorDialog).mock.lastCall?.[0]).toBe(expected.said);
  expect(vi.mocked(pay).mock.calls.length > 0).toBe(expected.pays);
});
