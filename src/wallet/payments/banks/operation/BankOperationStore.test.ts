import type { VNode } from 'preact';
import { beforeEach, expect, test, vi } from 'vitest';
import { ApiClient } from '../../../../backend/ApiClient';
import { BackendEvents } from '../../../../backend/BackendEvents';
import { container } from '../../../../core/Container';
import { Navigator } from '../../../../core/navigation/Navigator';
import type { Layer } from '../../../../core/navigation/PageStack';
import { BalancesRefused } from '../../../../money/balances/BalancesRefused';
import { WalletService } from '../../../../money/balances/WalletService';
import { pay } from '../../../../payment/pay';
import { fakeBackend } from '../../../../testing/fakeBackend';
import { lateAnswer } from '../../../../testing/lateAnswer';
import { moneyPayer } from '../../../../testing/moneyPayer';
import { signedInStore } from '../../../../testing/signedInStore';
import { showErrorDialog } from '../../../../widgets/dialogs/showErrorDialog';
import { showMessageSheet } from '../../../../widgets/sheets/showMessageSheet';
import { BankRepository } from '../BankRepository';
import { BankOperationStore } from './BankOperationStore';
import { openAccounts } from './openAccounts';

vi.mock('../../../../payment/pay', () => ({ pay: vi.fn() }));
vi.mock('../../../../widgets/dialogs/showErrorDialog', () => ({ showErrorDialog: vi.fn() }));
vi.mock('../../../../widgets/sheets/showMessageSheet', () => ({
  showMessageSheet: vi.fn(async () => false),
}));
vi.mock('../../../../session/pin/askPin', () => ({ askPin: async () => '2468' }));
vi.mock('../../../../widgets/wait/showPleaseWait', () => ({
  whileWaiting: (work: () => unknown) => work(),
}));

const ACCOUNTS = '/wallet-manager/bank/banks-with-accounts';
const FEES = '/wallet-manager/bank/fees';

const account = (accountId: string, status?: string, bankId = 'KLH') => ({
  accountId,
  name: 'Compte 4011',
  bank: { bankId, name: 'Kalahari', status },
});

async function openPage(given: Record<string, unknown> = {}, stored = {}) {
  const backend = fakeBackend({
    [ACCOUNTS]: [account('A')],
    [FEES]: { fees: '5' },
    '/configs': [],
    ...given,
  });
  const storeData = await signedInStore(stored);
  const wallets = { refreshBalances: async () => [{ code: '12', amount: 900, disabled: false }] };
  container
    .bind(ApiClient, () => backend.api)
    .bind(BankRepository, () => new BankRepository(backend.api, storeData))
    .bind(WalletService, () => wallets as unknown as WalletService);
  const store = new BankOperationStore(container);
  const names = () => store.accounts.value?.map(({ id }) => id);
  return { ...backend, store, names, problem: await store.open('2468') };
}

/** Chooses an account by its place in the list, and goes on. */
async function take(store: BankOperationStore, index: number): Promise<void> {
  store.choose(store.accounts.value![index]!);
  await store.goOn();
}

beforeEach(() => void vi.clearAllMocks());

const CHARGED = [{ key: 'B2W_CONFIGS', value: 'withcharge:Actif;charge:7' }];

test.each([
  ['to the wallet', 1, 100, {}, { total: 95, fees: 5 }, ['B2W', '100', '5', false]],
  ['to the bank', 0, 100.5, {}, { total: 105.5, fees: 5 }, ['W2B', '100.5', '5', false]],
  [
    'to the wallet, with a charge on top',
    1,
    100,
    { '/configs': CHARGED },
    { total: 107, fees: 7 },
    ['B2W', '107', '7', true],
  ],
  [
    'to the bank, with that charge',
    0,
    100,
    { '/configs': CHARGED },
    { total: 107, fees: 7 },
    ['W2B', '100', '7', true],
  ],
  ['without a fee', 1, 100, { [FEES]: { fees: 0 } }, { total: 100, fees: 0 }, ['B2W', '100', '0', false]],
  [
    'with a fee that nobody knows',
    1,
    100,
    { [FEES]: new Error('offline') },
    { total: undefined, fees: null },
    ['B2W', '100', '0', false],
  ],
  [
    'with an answer that names none',
    0,
    100,
    { [FEES]: {} },
    { total: undefined, fees: null },
    ['W2B', '100', '0', false],
  ],
])('%s: what is shown is what is sent', async (_case, from, amount, answers, shown, sent) => {
  const { store, calls } = await openPage(answers);
  await take(store, from);
  store.amountEntry.fill(amount);
  await store.goOn();

  const payment = vi.mocked(pay).mock.calls[0]![0];
  expect((payment.summary as VNode).props).toMatchObject(shown);
  const { body, events } = payment.order(moneyPayer);
  const { type, amount: named, fees, addCharge } = body;
  expect([type, named, fees, addCharge]).toEqual(sent);
  const counted = { amount: Number(named), bank: 'Kalahari' };
  expect(events).toContainEqual([expect.any(String), expect.objectContaining(counted)]);
  const asked = calls
    .filter(({ path }) => path === FEES)
    .map(({ body }) => (body as { amount: string }).amount);
  expect(asked).toEqual('/configs' in answers ? [] : ['100']);
});

test('accounts at two banks may have the same number: the chosen one pays', async () => {
  const { store, calls } = await openPage({
    [ACCOUNTS]: [account('12', 'DOWN'), account('12', undefined, 'CHB')],
  });
  await take(store, 2);
  store.amountEntry.fill(100);
  await store.goOn();
  const [payment] = vi.mocked(pay).mock.calls[0]!;
  expect(payment.order(moneyPayer).body).toMatchObject({ type: 'B2W', bankId: 'CHB', accountId: '12' });
  // There may be two at one bank, too.
  const source = ['TRANSFERT_PAGE.TRANSFER_FROM', 'Kalahari, 4011'];
  expect((payment.summary as VNode).props).toMatchObject({ details: [source] });
  expect(calls.find(({ path }) => path === FEES)?.body).toMatchObject({ bankId: 'CHB' });
});

test('an amount stays for the accounts that it was typed for, and for no others', async () => {
  const { store } = await openPage();
  await take(store, 0);
  store.amountEntry.fill(100);
  store.goBack();
  await store.goOn();
  expect(store.amountEntry.amount.value).toBe(100);
  store.goBack();
  await take(store, 1);
  expect(store.amountEntry.amount.value).toBeUndefined();
});

test('after a refusal the accounts are asked for anew: a bank may have closed, or an account be gone', async () => {
  const { store, answers, names } = await openPage({ [ACCOUNTS]: [account('A'), account('B')] });
  vi.mocked(pay).mockResolvedValueOnce('refused');
  await take(store, 1);
  store.amountEntry.fill(100);
  answers[ACCOUNTS] = [account('A', 'CLOSED'), account('B')];
  await store.goOn();
  await vi.waitFor(() => expect(store.from.value?.bank.isAvailable).toBe(false));
  answers[ACCOUNTS] = [account('B')];
  await store.goOn();
  expect(pay).toHaveBeenCalledOnce();
  expect(showErrorDialog).toHaveBeenCalledWith('FINANCIAL_SERVICES.BANK_UNAVAILABLE');
  void store.bankAccounts.load({ showNow: true });
  await vi.waitFor(() => expect([store.step.value, names()]).toEqual(['from', ['12', 'B']]));
});

test('after a refusal the charge is asked for anew: the operator may have changed it', async () => {
  const { store, answers } = await openPage({ '/configs': CHARGED });
  vi.mocked(pay).mockResolvedValueOnce('refused');
  await take(store, 0);
  store.amountEntry.fill(100);
  await store.goOn();
  answers['/configs'] = [{ key: 'B2W_CONFIGS', value: 'charge:9' }];
  await store.goOn();
  const shown = vi
    .mocked(pay)
    .mock.calls.map(([{ summary }]) => (summary as VNode<{ fees: number }>).props.fees);
  expect(shown).toEqual([7, 9]);
});

test('a bank that is away takes no orders, nobody is asked for the only other end, and back leads through the steps', async () => {
  const { store, names } = await openPage({ [ACCOUNTS]: [account('A', 'DOWN'), account('B')] });
  expect(names()).toEqual(['12', 'A', 'B']);
  await take(store, 1);
  expect([store.step.value, vi.mocked(showErrorDialog).mock.calls.length]).toEqual(['from', 1]);
  await take(store, 2);
  expect([store.step.value, store.to.value?.id]).toEqual(['amount', '12']);
  expect(store.hasStepBack).toBe(true);
  store.goBack();
  expect(store.hasStepBack).toBe(false);
  await take(store, 0);
  expect([names(), store.to.value]).toEqual([['A', 'B'], undefined]);
  await take(store, 1);
  store.goBack();
  expect(store.step.value).toBe('to');
});

function showPage(handle: Layer<unknown>): void {
  const entries = { value: [{ kind: 'page', handle }] };
  container.bind(Navigator, () => ({ entries }) as unknown as Navigator);
}

test.each([
  ['no account', [], 1, 0],
  ['no answer', new Error('offline'), 0, 1],
])('with %s the customer is told, but not over the next page', async (_case, answer, questions, problems) => {
  const { store } = await openPage({ [ACCOUNTS]: answer });
  const [page, next] = [{}, {}] as Layer<unknown>[];
  for (const handle of [next, page]) {
    expect([showMessageSheet, showErrorDialog].map((shown) => vi.mocked(shown).mock.calls.length)).toEqual([
      0, 0,
    ]);
    showPage(handle!);
    expect(await openAccounts(store, page!)).toBe(false);
  }
  expect(showMessageSheet).toHaveBeenCalledTimes(questions);
  expect(showErrorDialog).toHaveBeenCalledTimes(problems);
});

test('a PIN that has to be changed first leads to where that is done', async () => {
  const { store } = await openPage();
  const refusal = new BalancesRefused('CODE:00359;Choisissez votre code', '8695');
  vi.spyOn(store, 'open').mockRejectedValue(refusal);
  const page = {} as Layer<unknown>;
  showPage(page);
  const ownPinWanted = vi.fn(async () => {});
  container.bind(BackendEvents, () => ({ ownPinWanted }) as unknown as BackendEvents);
  expect(await openAccounts(store, page)).toBe(false);
  expect(ownPinWanted).toHaveBeenCalledExactlyOnceWith(refusal.message, '8695');
});

test('accounts of the last visit are there at once, and stay when the banks answer with none', async () => {
  const { answer, send } = lateAnswer<object[]>();
  const stored = { bankAccounts: [account('OLD')] };
  const { names, problem } = await openPage({ [ACCOUNTS]: () => answer }, stored);
  expect([problem, names()]).toEqual([undefined, ['12', 'OLD']]);
  send([account('NEW')]);
  await vi.waitFor(() => expect(names()).toEqual(['12', 'NEW']));

  expect((await openPage({ [ACCOUNTS]: [] }, stored)).names()).toEqual(['12', 'OLD']);
  expect((await openPage({ [ACCOUNTS]: [] })).names()).toEqual(['12']);
  // Whoever had none may have linked one since.
  for (const known of [{}, { bankAccounts: [] }]) {
    expect((await openPage({ [ACCOUNTS]: new Error('offline') }, known)).problem).toBeDefined();
  }
});

test('what holds for a chosen account is what the banks say now', async () => {
  const { answer, send } = lateAnswer<object[]>();
  const stored = { bankAccounts: [account('A', 'DOWN'), account('B')] };
  const { store } = await openPage({ [ACCOUNTS]: () => answer }, stored);
  store.choose(store.accounts.value![1]!);
  send([account('A'), account('B', 'DOWN')]);
  await vi.waitFor(() => expect(store.from.value?.bank.isAvailable).toBe(true));
  await store.goOn();
  expect(store.step.value).toBe('amount');
});

test('an account that is gone when the banks answer is chosen anew', async () => {
  const { answer, send } = lateAnswer<object[]>();
  const { store, names } = await openPage({ [ACCOUNTS]: () => answer }, { bankAccounts: [account('OLD')] });
  await take(store, 1);
  expect(store.step.value).toBe('amount');
  send([account('A'), account('B')]);
  await vi.waitFor(() => expect(names()).toEqual(['12', 'A', 'B']));
  expect([store.step.value, store.continueDisabled.value]).toEqual(['from', true]);
  await take(store, 0);
  expect([store.step.value, names()]).toEqual(['to', ['A', 'B']]);
});

test('whoever goes on with what is left of the choice is not led past a bank that is away', async () => {
  const { answer, send } = lateAnswer<object[]>();
  const { store, names } = await openPage({ [ACCOUNTS]: () => answer }, { bankAccounts: [account('OLD')] });
  await take(store, 0);
  expect(store.step.value).toBe('amount');
  send([account('NEW', 'DOWN')]);
  await vi.waitFor(() => expect(names()).toEqual(['12', 'NEW']));
  await store.goOn();
  expect(showErrorDialog).toHaveBeenCalledOnce();
  expect(store.step.value).toBe('from');
});

test('a setting that doesn’t come holds up nobody', async () => {
  const { store } = await openPage({ '/configs': () => new Promise(() => {}) });
  await take(store, 1);
  store.amountEntry.fill(100);
  vi.useFakeTimers();
  void store.goOn();
  await vi.advanceTimersByTimeAsync(3000);
  vi.useRealTimers();
  expect(pay).toHaveBeenCalledTimes(1);
});
