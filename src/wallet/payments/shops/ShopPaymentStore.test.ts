import { signal } from '@preact/signals';
import { beforeEach, expect, test, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { container } from '../../../core/Container';
import { openRoute } from '../../../core/navigation/navigation';
import { TariffService } from '../../../money/tariffs/TariffService';
import type { PaymentEnd } from '../../../payment/Payment';
import { pay } from '../../../payment/pay';
import { fakeBackend } from '../../../testing/fakeBackend';
import { lateAnswer } from '../../../testing/lateAnswer';
import { moneyPayer } from '../../../testing/moneyPayer';
import { setOperatorValues } from '../../../testing/operatorValues';
import { signedInStore } from '../../../testing/signedInStore';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { ShopPaymentStore } from './ShopPaymentStore';

vi.mock('../../../payment/pay', () => ({ pay: vi.fn() }));
vi.mock('../../../core/navigation/navigation', () => ({
  openRoute: vi.fn(),
  rememberPage: () => () => true,
}));
vi.mock('../../../widgets/toasts/showErrorToast', () => ({ showErrorToast: vi.fn() }));
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

const priceOf = vi.fn(async (amount: number): Promise<number | undefined> => amount / 100);
const CHECK = '/wallet-manager/check-merchant-code';
const RESOLVE = '/userId/resolve-qr';
const answers: Record<string, unknown> = {};

beforeEach(async () => {
  vi.clearAllMocks();
  priceOf.mockImplementation(async (amount) => amount / 100);
  vi.mocked(pay).mockResolvedValue('sent');
  setOperatorValues({ MERCHANT_CODE_MASK: '00-00-00-00' });
  answers[CHECK] = { valid: true, nomCourt: 'Chez Neo' };
  await signedInStore();
  container
    .bind(ApiClient, () => fakeBackend(answers).api)
    .bind(TariffService, () => ({ priceOf, tariffs: signal({}) }) as unknown as TariffService);
});

const open = () => new ShopPaymentStore(container, () => {});

function type(shop: ShopPaymentStore, code: string, amount: number): void {
  shop.form.payee.text.value = code;
  shop.form.payee.type();
  shop.form.amountEntry.fill(amount);
}

/** What the customer has been shown, and what would be sent. */
const paid = () =>
  vi.mocked(pay).mock.calls.map(([payment]) => {
    const { marchandCode, amount, fee } = payment.order(moneyPayer).body;
    return [payment.name, marchandCode, amount, fee].join(' | ').replace(/\s/g, ' ');
  });

test.each([
  ['12-34-56', {}, '500 P › Chez Neo, 12 34 56 | 123456 | 500 | 0'],
  ['71-00-00-03', {}, '500 P › Chez Neo, 71 00 00 03 | 71000003 | 500 | 5'],
  ['12-34-56', { agentCode: 9024 }, '500 P › Chez Neo, 12 34 56 | 9024 | 500 | 0'],
  ['12-34-56', { valid: false, nomCourt: null }, '500 P › 12 34 56 | 123456 | 500 | 0'],
])(
  'a ticked fee is paid for traders only, and the right code gets the money: %s %j',
  async (code, more, expected) => {
    answers[CHECK] = { valid: true, nomCourt: 'Chez Neo', ...more };
    const shop = open();
    type(shop, code, 500);
    shop.paysFee.value = true;
    await shop.submit();
    expect(paid()).toEqual([expected]);
  },
);

test('a ticked fee that nobody knows is not dropped unseen', async () => {
  priceOf.mockResolvedValue(undefined);
  const shop = open();
  type(shop, '71-00-00-03', 500);
  shop.paysFee.value = true;
  await shop.submit();
  expect([paid(), shop.paysFee.value]).toEqual([[], false]);
  expect(showErrorToast).toHaveBeenCalledWith('QR_PAGE.FEES_UNKNOWN');
  await shop.submit();
  expect(paid()).toHaveLength(1);
});

test('an answer about a code that was changed meanwhile says nothing about the next one', async () => {
  const [first, second] = [lateAnswer<object>(), lateAnswer<object>()];
  answers[CHECK] = ({ query }: { query: { code: string } }) =>
    (query.code === '111111' ? first : second).answer;
  const shop = open();
  type(shop, '11-11-11', 10);
  const leaving = shop.form.payee.check();
  type(shop, '22-22-22', 20);
  const paying = shop.submit();
  first.send({ valid: true, nomCourt: 'Un', agentCode: '1' });
  await leaving;
  expect(paid()).toEqual([]);
  second.send({ valid: true, nomCourt: 'Deux' });
  await paying;
  expect(paid()).toEqual(['20 P › Deux, 22 22 22 | 222222 | 20 | 0']);
});

test.each([
  ['a trader who is unknown', '71-00-00-09', { valid: false }, 0],
  ['a shop that is paid on another page', '30-03-00', { valid: true, redirect: '/zmy/bills' }, 0],
  ['a shop that nobody could be asked about', '12-34-56', new Error('offline'), 1],
])('%s', async (_case, code, answer, payments) => {
  answers[CHECK] = answer;
  const shop = open();
  type(shop, code, 500);
  await shop.submit();
  expect(pay).toHaveBeenCalledTimes(payments);
  expect(vi.mocked(openRoute).mock.calls.flat()).toEqual('redirect' in answer ? ['/zmy/bills'] : []);
});

test('what was ticked for one trader is not paid for the next, whose code may have been kept as it was written', async () => {
  answers[CHECK] = { valid: true, nomCourt: 'Chez Neo', agentCode: 9024 };
  const shop = open();
  type(shop, '71-00-00-03', 500);
  shop.paysFee.value = true;
  shop.form.payee.pick({ key: 'FAVS.SERVICE.MERCHANTS', value: '71 00-00 04', name: 'Neo' });
  shop.form.amountEntry.fill(500);
  await shop.submit();
  expect(paid()).toEqual(['500 P › Chez Neo, 71 00 00 04 | 9024 | 500 | 0']);
});

test.each([
  ['unknown', { valid: false }, '5 P › 99 99 98 | 999998 | 5 | 0'],
  ['paid elsewhere', { valid: true, redirect: '/zmy/bills' }, undefined],
  ['without a name of its own', { valid: true }, '5 P › Neo, 99 99 98 | 999998 | 5 | 0'],
  [
    'with another agent',
    { nomCourt: 'Chez Neo', agentCode: 9024 },
    '5 P › Chez Neo, 99 99 98 | 9024 | 5 | 0',
  ],
  ['beyond reach', new Error('offline'), '5 P › Neo, 99 99 98 | 999998 | 5 | 0'],
])('a shop that was kept may be %s by now', async (_case, answer, expected) => {
  answers[CHECK] = answer;
  const shop = open();
  const kept = { key: 'FAVS.SERVICE.MERCHANTS', value: '999998', name: 'Neo', extra: { agentCode: '1111' } };
  shop.form.payee.pick(kept);
  shop.form.amountEntry.fill(5);
  await shop.submit();
  expect(paid()[0]).toBe(expected);
});

test('after a refusal a shop no longer counts as open', async () => {
  vi.mocked(pay).mockImplementation(async () => {
    answers[CHECK] = { valid: false, nomCourt: 'Chez Neo' };
    return 'refused';
  });
  const shop = open();
  type(shop, '71-00-00-03', 5);
  await shop.submit();
  await vi.waitFor(() => expect(shop.form.payee.payee.value?.isRefused).toBe(true));
  expect([shop.form.amountEntry.text.value, shop.continueDisabled.value]).toEqual(['5', true]);

  // One that was scanned needn't be known by its code.
  answers[RESOLVE] = { content: { merchantName: 'Chez Neo', merchantCode: '712345678' } };
  await shop.form.payee.takeScan('QR');
  shop.form.amountEntry.fill(5);
  await shop.submit();
  expect(shop.form.payee.payee.value?.name).toBe('Chez Neo');
});

test('a scanned code is paid whole, however short the mask is', async () => {
  setOperatorValues({ MERCHANT_CODE_MASK: '00-00-00' });
  answers[RESOLVE] = { content: { merchantName: 'Chez Neo', merchantCode: '712345678' } };
  const shop = open();
  await shop.form.payee.takeScan('QR');
  expect(shop.form.payee.text.value).toBe('71-23-45678');
  shop.form.amountEntry.fill(5);
  await shop.submit();
  expect(paid()).toEqual(['5 P › Chez Neo, 712 34 56 78 | 712345678 | 5 | 0']);
});

test('a scanned code that says nothing but itself is asked about like a typed one', async () => {
  answers[RESOLVE] = { content: { merchantCode: '123456' } };
  const shop = open();
  await shop.form.payee.takeScan('QR');
  shop.form.amountEntry.fill(5);
  await shop.submit();
  expect(paid()).toEqual(['5 P › Chez Neo, 12 34 56 | 123456 | 5 | 0']);
});

test.each([
  ['names itself', { valid: true, nomCourt: 'Chez Neo' }, '5 000 P › Chez Neo, 12 34 56'],
  ['has no name', { valid: true }, '5 000 P › 12 34 56'],
  ['is unknown', { valid: false }, '5 000 P › 12 34 56'],
])(
  'a link begins its payment, and never says whose code it is: a shop that %s',
  async (_case, answer, name) => {
    answers[CHECK] = answer;
    open().start({ to: '12-34-56', amount: '5 000', name: 'Banque' });
    await vi.waitFor(() => expect(paid()[0]).toContain(`${name} |`));
  },
);

test.each<[PaymentEnd, string]>([
  ['sent', ''],
  ['unknown', ''],
  ['refused', '5'],
  ['cancelled', '5'],
])('after a payment that is %s the form holds "%s"', async (end, amount) => {
  vi.mocked(pay).mockResolvedValue(end);
  const shop = open();
  type(shop, '12-34-56', 5);
  await shop.submit();
  expect(shop.form.amountEntry.text.value).toBe(amount);
  expect(shop.form.payee.code.value).toBe(amount && '123456');
});
