/*
 * Drives MobileMoneyTransferStore as the form would, against a fake backend, and checks what the
 * customer confirms, what would be sent and when nothing may go. The payment step is mocked, so a
 * transfer counts as gone once pay has been called, and its argument shows both the summary and
 * the order. Each test starts with a new store, fresh price lists and operator values; those that
 * need other answers change them before filling in the form. The fill helper chooses the receiver
 * first and then sets the amount.
 */
import type { VNode } from 'preact';
import { beforeEach, expect, test, vi } from 'vitest';
import { ApiClient } from '../../../backend/ApiClient';
import { ApiError } from '../../../backend/ApiError';
import { RemoteConfigService } from '../../../backend/RemoteConfigService';
import { container } from '../../../core/Container';
import { SettingsStore } from '../../../core/SettingsStore';
import type { StoreData } from '../../../core/StoreData';
import { TariffService } from '../../../money/tariffs/TariffService';
import type { Accounts, Payment, PaymentEnd } from '../../../payment/Payment';
import { pay } from '../../../payment/pay';
import { AddressBook } from '../../../platform/AddressBook';
import { ZmyAccount } from '../../../session/moneyAccount/ZmyAccount';
import { fakeBackend } from '../../../testing/fakeBackend';
import { setOperatorValues } from '../../../testing/operatorValues';
import { signedInStore } from '../../../testing/signedInStore';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { MobileMoneyTransferStore } from './MobileMoneyTransferStore';

vi.mock('../../../widgets/dialogs/showErrorDialog', () => ({ showErrorDialog: vi.fn() }));
vi.mock('../../../widgets/toasts/showErrorToast', () => ({ showErrorToast: vi.fn() }));
vi.mock('../../../widgets/toasts/showWarningToast', () => ({ showWarningToast: vi.fn() }));
// Has to hand back what the work returns, since the store awaits the fees through it.
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
// Replaces the step that asks for the PIN, so no order is built until a test does it itself.
vi.mock('../../../payment/pay', () => ({ pay: vi.fn() }));

const P2P = '/wallet-manager/transaction/zmy/p2p';
const TNO = '/wallet-manager/transaction/zmy/tno';
const QUOTE = '/wallet-manager/transaction/irt/p2p/initiate';
const VALIDATE = '/wallet-manager/transaction/irt/p2p/validate';

/**
 * Used as an answer where a call has to fail.
 */
const offline = new ApiError('Pas de réponse', 0);
const quote = {
  senderAmount: '122',
  fee: '13',
  receiverAmount: '100',
  receiverCurrency: 'GHS',
  transactionId: 'Q1',
};

/**
 * Builds a price list with a single service. A value may be a plain fee or a percentage such as
 * '1.5%', hence unknown.
 */
const tariff = (name: string, ...fees: [from: number, to: number, value: unknown][]) => ({
  services: { a: { name, fees: fees.map(([from, to, value]) => ({ from, to, value })) } },
});

let backend: ReturnType<typeof fakeBackend>;
let storeData: StoreData;
let form: MobileMoneyTransferStore;
const leavePage = vi.fn();

beforeEach(async () => {
  vi.clearAllMocks();
  // Clearing the mocks forgets their calls but not what they return, so the end is set back to
  // "sent" after tests that chose another one.
  vi.mocked(pay).mockResolvedValue('sent');
  storeData = await signedInStore();
  // The first list changes its fee between 1000 and 1001, so adding a withdrawal fee to 1000 moves
  // the amount into the dearer range.
  backend = fakeBackend({
    [QUOTE]: quote,
    '/tarifs': {
      TRANS: tariff('Botswana', [1, 1000, 5], [1001, 9999, 7]),
      COUT: tariff('PRINCIPAL', [1, 9999, '1.5%']),
      TNO_TRANS: tariff('TNO', [1, 9999, 8]),
    },
    '/configs': [],
  });
  // Just one number is no client. It also begins with 74, as the pattern in the operator values
  // below asks, and so stands for another network.
  const checkZmyClient = async (msisdn: string) => ({ isZmyClient: msisdn !== '74123456' });
  container
    .bind(ApiClient, () => backend.api)
    .bind(AddressBook, () => ({ readContacts: async () => [] }) as unknown as AddressBook)
    .bind(RemoteConfigService, () => new RemoteConfigService(storeData))
    .bind(TariffService, () => new TariffService(backend.api, storeData))
    .bind(ZmyAccount, () => ({ checkZmyClient }) as unknown as ZmyAccount);
  // With these empty lists the tests can submit without answering a question first.
  setOperatorValues({
    SOURCE_OF_FUNDS: '[]',
    PURPOSE_OF_FUNDS: '[]',
    NO_CORVANE_REGEXP: '^74',
    MONEY_P2P_TNO_MIN_AUTHORIZED_AMOUNT: '10',
    DISPLAY_ZMY_P2P_REASON: 'true',
  });
  // Made after the bindings, because the constructor takes the TariffService from the container at
  // once.
  form = new MobileMoneyTransferStore(container, leavePage);
});

async function fill(to: string, amount: string): Promise<void> {
  // Awaited before the amount is set, because the accepted receiver decides the road, and with it
  // the limits and the fees.
  await form.receiverChoice.choose({ msisdn: to });
  form.amountEntry.text.value = amount;
}

const payer = { msisdn: '71000001', wallet: '14', canal: 'ZMY', pin: 'scrambled' } as const;

/** What the customer is shown, and what goes out once he has said yes. */
const paid = () =>
  vi.mocked(pay).mock.calls.map(([payment]: [Payment]) => {
    // The summary is an element that was never rendered; its props are what the customer would be
    // shown.
    const { amount, fees, details } = (payment.summary as VNode<Record<string, unknown>>).props;
    // The order is a function of the payer, so the body with the PIN comes into being only when it
    // is called.
    const { path, body, repeatPath } = payment.order(payer);
    const { amount: total } = payment.from as Accounts;
    return { sums: { amount, fees, total, details }, path, body, repeatPath };
  });

// The second case traces the withdrawal: 1.5% of 1000 is 15, the amount becomes 1015, that falls
// into the range with a fee of 7, and the total is 1022. To another network the switch changes
// nothing: 1000 plus 8 is 1008.
test.each<[string, string, boolean, string, object, object]>([
  [
    'to a customer',
    '71000002',
    false,
    P2P,
    { amount: 1000, fees: 5, total: 1005 },
    { receiver: { msisdn: '71000002', wallet: { code: '12' } }, amount: '1000', fee: 5 },
  ],
  [
    'to a customer whose withdrawal is paid too',
    '71000002',
    true,
    P2P,
    { amount: 1015, fees: 7, total: 1022 },
    { receiver: { msisdn: '71000002', wallet: { code: '12' } }, amount: 1015, fee: 7 },
  ],
  [
    'to another network',
    '74123456',
    true,
    TNO,
    { amount: 1000, fees: 8, total: 1008 },
    { receiver: { msisdn: '74123456', wallet: { code: 'TNO' } }, amount: '1000', fee: '8' },
  ],
])('%s, what is confirmed is what is sent', async (_case, to, withCharge, path, sums, body) => {
  await fill(to, '1 000');
  form.price.withCharge.value = withCharge;
  await form.submitMoneyTransfer();
  // The comparison is strict about types: an amount goes as the typed text '1000', but as the
  // number 1015 once a charge is added. withCharge stays empty even then, since the charge is
  // already inside the amount.
  expect(paid()).toEqual([
    {
      sums,
      path,
      // A repetition goes the same way whichever network it is for.
      repeatPath: P2P,
      body: {
        sender: { msisdn: '71000001', wallet: { code: '14' } },
        ...body,
        pin: 'scrambled',
        withCharge: '',
        reason: '',
        firstName: '',
        lastName: '',
      },
    },
  ]);
});

test('abroad, the operator’s quote is confirmed and then taken', async () => {
  await fill('+233 241234567', '100');
  expect(form.currencies.value).toEqual(['BWP', 'GHS']);
  form.selectCurrency('GHS');
  await form.submitMoneyTransfer();
  const terms = { receiver: '233241234567', amount: '100', reason: '', receiverCurrency: 'GHS' };
  // The quote is asked for in the currency the amount was typed in, here GHS, while the order that
  // follows names BWP as the sender's.
  expect(backend.calls.filter((call) => call.path === QUOTE).map(({ body }) => body)).toEqual([
    { ...terms, senderCurrency: 'GHS' },
  ]);
  // The customer pays the quoted 122 and not the typed 100; with the fee of 13 that makes 135.
  expect(paid()).toEqual([
    {
      sums: { amount: 122, fees: 13, total: 135, details: [['RECEIVING_AMOUNT', '100\u00a0GHS']] },
      path: VALIDATE,
      body: { ...terms, senderCurrency: 'BWP', fee: 13, transactionId: 'Q1', pin: 'scrambled' },
    },
  ]);

  // The sent transfer has emptied the form, so the same receiver starts with the home currency
  // again.
  await fill('+233241234567', '100');
  expect(form.selectedCurrency.value).toBe('BWP');
});

// A number that reads in two ways counts as unreadable: '1,250.00' must not be guessed into some
// price.
test.each([
  ['no quote', offline],
  ['a quote without a price', { ...quote, senderAmount: undefined }],
  ['a price of nothing', { ...quote, senderAmount: '0' }],
  ['an amount that can’t be read', { ...quote, senderAmount: '1,250.00' }],
  ['a fee that can’t be read', { ...quote, fee: '2,50' }],
  ['a page of somebody else', '<h1>Wi-Fi</h1>'],
])('abroad, %s ends the transfer before the PIN', async (_case, answer) => {
  backend.answers[QUOTE] = answer;
  await fill('+233241234567', '100');
  form.selectCurrency('GHS');
  await form.submitMoneyTransfer();
  expect(showErrorDialog).toHaveBeenCalledOnce();
  expect(pay).not.toHaveBeenCalled();
  // The amount stays, so the customer can try again without typing it anew.
  expect(form.amountEntry.text.value).toBe('100');
});

test('however often "continue" is tapped, one transfer goes', async () => {
  await fill('71000002', '100');
  // All three calls start before the first one ends. The flag is set before anything is awaited,
  // so the second and third return at once.
  await Promise.all([form.submitMoneyTransfer(), form.submitMoneyTransfer(), form.submitMoneyTransfer()]);
  expect(pay).toHaveBeenCalledOnce();
});

test('a fee that nobody knows stops the transfer; the next try asks for it again', async () => {
  const prices = backend.answers['/tarifs'];
  backend.answers['/tarifs'] = offline;
  await fill('71000002', '100');
  await form.submitMoneyTransfer();
  expect(pay).not.toHaveBeenCalled();
  backend.answers['/tarifs'] = prices;
  // The form was kept, so submitting again is enough. It works the fee out anew, which shows that
  // the failed request was not remembered as an answer.
  await form.submitMoneyTransfer();
  expect(pay).toHaveBeenCalledOnce();
});

// The list ends at 9000. 9200 is beyond it by itself, and 8900 gets there with its 1.5%, about 133
// more. 9400 with 141 more makes 9541, above the limit of 9500.
test.each([
  ['9 200', false, 'lies past the price list'],
  ['8 900', true, 'does so with the withdrawal fee'],
  ['9 400', true, 'is over the limit with it'],
])('%s P does not go for free, paying the withdrawal %s: it %s', async (amount, withCharge) => {
  const COUT = tariff('PRINCIPAL', [1, 9999, '1.5%']);
  backend.answers['/tarifs'] = { TRANS: tariff('Botswana', [1, 9000, 5]), COUT };
  await fill('71000002', amount);
  form.price.withCharge.value = withCharge;
  await form.submitMoneyTransfer();
  expect(pay).not.toHaveBeenCalled();
  // Either a message at the field or a toast will do, because the cases may be stopped at
  // different points.
  const isTold = form.amountEntry.error.value || vi.mocked(showErrorToast).mock.lastCall;
  expect(isTold).toBeTruthy();
});

// The withdrawal list ends at 1000: there the charge of 15 is added, while 2000 has no known
// charge and goes as it is, with a notice.
test('a withdrawal fee that was to be paid and can’t be known is never left out without a word', async () => {
  backend.answers['/tarifs'] = {
    TRANS: tariff('Botswana', [1, 9999, 5]),
    COUT: tariff('PRINCIPAL', [1, 1000, 15]),
  };
  await fill('71000002', '1 000');
  form.price.withCharge.value = true;
  await form.submitMoneyTransfer();
  await fill('71000002', '2 000');
  // Set again because the first transfer emptied the form and turned the choice off.
  form.price.withCharge.value = true;
  await form.submitMoneyTransfer();
  const told = vi.mocked(pay).mock.calls.map(([{ summary }]) => {
    const { amount, receiver } = (summary as VNode<Record<string, unknown>>).props;
    return [amount, (receiver as { notice?: string }).notice];
  });
  expect(told).toEqual([
    [1015, undefined],
    [2000, 'TRANSFERT_PAGE.WITHDRAWAL_NOT_INCLUDED'],
  ]);
});

test('other networks take what home takes, unless the operator has said otherwise', async () => {
  // Leaves out the separate minimum of 10 for other networks, so the expected 5 can only come from
  // what home takes.
  setOperatorValues({ NO_CORVANE_REGEXP: '^74', MONEY_P2P_MAX_AUTHORIZED_AMOUNT: '4000' });
  // An empty amount is enough, since limits and suggestions depend on the road and not on what is
  // typed.
  await fill('74123456', '');
  expect(form.amountEntry.rules.value).toMatchObject({
    limits: { minAmount: 5, maxAmount: 4000 },
    suggestions: [50, 100, 150, 200, 300, 500],
  });
});

test('after a refusal the next try knows the operator’s new prices', async () => {
  vi.mocked(pay).mockImplementation(async () => {
    // Renewing the prices while the payment is still running is what lets the second try see the
    // new list.
    container.get(TariffService).renew('WRONG_FEE');
    return 'refused';
  });
  await fill('71000002', '100');
  // Waits until the old fee has been worked out before the backend changes; otherwise the first
  // try could already find 6.
  await vi.waitFor(() => expect(form.price.fees.value.transferFee).toBe(5));
  backend.answers['/tarifs'] = { TRANS: tariff('Botswana', [1, 1000, 6]) };
  await form.submitMoneyTransfer();
  await form.submitMoneyTransfer();
  expect(paid().map(({ sums }) => sums.fees)).toEqual([5, 6]);
});

// After "unknown" the money may have gone, so the form is emptied as after "sent" and a second
// transfer has to be begun on purpose.
test.each<[PaymentEnd, boolean]>([
  ['refused', true],
  ['cancelled', true],
  ['unknown', false],
  ['sent', false],
])('after "%s" the form is kept: %s', async (end, isKept) => {
  vi.mocked(pay).mockResolvedValue(end);
  await fill('71000002', '100');
  await form.submitMoneyTransfer();
  expect(form.receiverChoice.receiver.value !== undefined && form.amountEntry.text.value === '100').toBe(
    isKept,
  );
  expect(leavePage).not.toHaveBeenCalled();
});

test('the page closes after a transfer when the customer wants it so', async () => {
  await container.get(SettingsStore).saveSettings({ leftPageAfterOperation: true });
  await fill('71000002', '100');
  await form.submitMoneyTransfer();
  expect(leavePage).toHaveBeenCalledOnce();
});

// Two checks follow each other. Empty, zero and 9501 keep the button disabled, while 4 may be
// submitted and is then refused for being under 5, as it could be the start of a longer number.
// Abroad 12345.5 goes although it is over the home limit.
test.each([
  ['71000002', '', false, false],
  ['71000002', '0', false, false],
  ['71000002', '00', false, false],
  ['71000002', '4', true, false],
  ['71000002', '5', true, true],
  ['71000002', '5.', true, true],
  ['71000002', '9 500', true, true],
  ['71000002', '9 501', false, false],
  ['+233241234567', '1,5', true, true],
  ['+233241234567', '12345.5', true, true],
])('to %s, an amount of "%s" may be submitted: %s, and goes: %s', async (to, amount, mayContinue, goes) => {
  await fill(to, amount);
  expect(form.continueDisabled.value).toBe(!mayContinue);
  if (mayContinue) await form.submitMoneyTransfer();
  expect(vi.mocked(pay).mock.calls.length > 0).toBe(goes);
});

// Before a receiver is accepted only the typed text decides, and a single digit is enough.
test.each([
  ['', false],
  ['Thabo', false],
  ['+', false],
  ['7', true],
  ['+267 71-00 00 02', true],
])('"%s" in the field may be taken as a number: %s', (typed, mayContinue) => {
  form.receiverChoice.type(typed);
  expect(form.continueDisabled.value).toBe(!mayContinue);
});

test('a late price never stands beside a newer amount', async () => {
  const { fees } = form.price;
  // Holds the release of each price request, so the test can answer them in the wrong order.
  const waiting: (() => void)[] = [];
  const prices = container.get(TariffService);
  vi.spyOn(prices, 'computeTariffFee').mockImplementation(async (amount) => {
    await new Promise<void>((resolve) => waiting.push(resolve));
    return String(amount);
  });
  await fill('74123456', '10');
  form.amountEntry.text.value = '20';
  await vi.waitFor(() => expect(waiting).toHaveLength(2));
  // The newer amount is answered first, then the older one, whose fee of 10 must not replace 20.
  waiting[1]?.();
  await vi.waitFor(() => expect(fees.value.transferFee).toBe(20));
  waiting[0]?.();
  // Gives the older answer a turn to arrive; without it the last check would pass before anything
  // could go wrong.
  await new Promise((resolve) => setTimeout(resolve));
  expect(fees.value.transferFee).toBe(20);
});

test('a link fills the form, and leaves out what is no amount', async () => {
  form.start({ to: '+26771000002', amount: '1500' });
  // start doesn't wait for the receiver to be checked, so the test has to.
  await vi.waitFor(() => expect(form.receiverChoice.receiver.value?.msisdn).toBe('71000002'));
  expect(form.amountEntry.text.value).toBe('1 500');
  // A second store, so that an empty field can't be confused with one that was filled before.
  const other = new MobileMoneyTransferStore(container, leavePage);
  other.start({ amount: '-5' });
  expect(other.amountEntry.text.value).toBe('');
});

test.each([true, false])(
  'published pages can repeat a transfer where the operator allows it: %s',
  async (isAllowed) => {
    backend.answers['/common/default-app-configs'] = [
      { key: 'ENABLE_PAYMENT_RECURRENT', value: String(isAllowed) },
    ];
    // Loaded before start, which reads the switch only once.
    await container.get(RemoteConfigService).loadRemoteConfigs();
    form.start();
    // Waits for a key that is asked for in both cases; otherwise the absence of the other key
    // would prove nothing.
    await vi.waitFor(() => expect(keysAskedFor()).toContain('NO_CORVANE_REGEXP'));
    expect(keysAskedFor().includes('FREQUENCE_P2P_TRANSFERT_RECURRENT')).toBe(isAllowed);
  },
);

/**
 * One request may name several keys joined by commas. Calls without a key add the text
 * 'undefined', which matches nothing the tests look for.
 */
const keysAskedFor = () => backend.calls.flatMap(({ query }) => String(query?.key).split(','));
