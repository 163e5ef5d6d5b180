import { beforeEach, describe, expect, it, test, vi } from 'vitest';
import { configValue } from '../../../backend/configValue';
import type { StoreData } from '../../../core/StoreData';
import { fakeBackend, signedInStore } from '../../../testing/fakeBackend';
import { BonusTransferStore } from './BonusTransferStore';
import { DebitAccountSelectorStore } from './DebitAccountSelectorStore';

vi.mock('../../../backend/configValue', () => ({ configValue: vi.fn() }));
vi.mock('../../../core/translations/translate', () => ({
  translate: (key: string, { params = {} } = {}) => [key, ...Object.values(params)].join(' '),
}));

vi.mock('../../../widgets/format/formatMoney', () => ({ formatMoney: String }));

let storeData: StoreData;
beforeEach(async () => {
  storeData = await signedInStore();
  vi.mocked(configValue).mockImplementation(
    ((_key: string, _kind: string, value: unknown) => value) as never,
  );
});

describe('who gets how much', () => {
  const readForm = (number: string, amount: string) => {
    const form = new BonusTransferStore(storeData);
    form.chooseReceiver({ msisdn: number, name: '' });
    form.amountEntry.text.value = amount;
    return form.numberError.value ?? form.takeTransfer()?.amount ?? form.amountEntry.error.value;
  };

  it.each([
    ['71000002', '99', 'TRANSFERT_PAGE.PLEASE_CHOOSE_BETWEEN 100 5000'],
    ['71000002', '100', 100],
    ['+267 71 00 00 02', '1 000', 1000],
    ['71000002', '5001', 'TRANSFERT_PAGE.PLEASE_CHOOSE_BETWEEN 100 5000'],
    ['+267 71000001', '500', 'BUY_FORFAIT_AND_DATA.SELF_MSISDN_NOT_AUTHORIZED'],
    ['81000002', '500', 'BUY_FORFAIT_AND_DATA.UNAUTHORIZED_NUMBER'],
  ])('%j gets %j: %s', (number, amount, expected) => {
    expect(readForm(number, amount)).toBe(expected);
  });

  it('keeps the operator’s bounds, one by one', () => {
    storeData.liveState.setLiveValue('appBoundValues', { P2PCREDIT_MAX_AMOUNT: 2000 });
    expect(readForm('71000002', '2500')).toBe('TRANSFERT_PAGE.PLEASE_CHOOSE_BETWEEN 100 2000');
  });
});

const bonus = (code: string, amount: unknown) => ({ code, amount, title: 'Bonus' });

test.each<[string, unknown, { ids?: string; selected: string | null; isBlocked: boolean }]>([
  ['the first that can pay', [bonus('6', '200'), bonus('197', '500')], { selected: '197', isBlocked: false }],
  ['none can pay', [bonus('6', '200'), bonus('197', '0')], { selected: null, isBlocked: true }],
  ['no answer', new Error('offline'), { selected: null, isBlocked: true }],
  ['an answer that can’t be read', [bonus('6', 500)], { selected: null, isBlocked: true }],
  ['the operator has one only', new Error('not asked'), { ids: '6', selected: '6', isBlocked: false }],
])('the bonus that pays 300: %s', async (_case, answer, { ids, selected, isBlocked }) => {
  if (ids) vi.mocked(configValue).mockReturnValue(ids as never);
  const chooser = new DebitAccountSelectorStore(fakeBackend({ '/bonusState': answer }).api, storeData, 300);
  expect(chooser.isBlocked.value).toBe(true);
  await chooser.loadBonusWallets();
  expect(chooser.isBlocked.value).toBe(isBlocked);
  expect(storeData.liveState.getLiveValue('selectedBonusWallet')).toBe(selected);
});
