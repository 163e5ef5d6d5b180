import { expect, test, vi } from 'vitest';
import { container } from '../../core/Container';
import { WalletService } from '../../money/balances/WalletService';
import { TelcoAccount } from '../../money/telco/TelcoAccount';
import { fakeBackend } from '../../testing/fakeBackend';
import { lateAnswer } from '../../testing/lateAnswer';
import { signedInStore } from '../../testing/signedInStore';
import { TELCO } from '../Payment';
import { balanceAfter, coverBalances } from './balanceAfter';

test('what nobody knew is looked up again when it may have been booked, but not for the next customer', async () => {
  const storeData = await signedInStore();
  const refreshNow = vi.fn(async () => {});
  const cover = vi.fn();
  container
    .bind(WalletService, () => ({ coverBalances: cover, refreshNow }) as unknown as WalletService)
    .bind(
      TelcoAccount,
      () => ({ coverBalance: cover, refreshMainBalance: refreshNow }) as unknown as TelcoAccount,
    );
  vi.useFakeTimers();
  void coverBalances();
  // The money's and the airtime's.
  expect(cover).toHaveBeenCalledTimes(2);
  await vi.advanceTimersByTimeAsync(6000);
  expect(refreshNow).toHaveBeenCalledTimes(4);
  await storeData.changeLine('71000002');
  await vi.advanceTimersByTimeAsync(60_000).finally(() => vi.useRealTimers());
  expect(refreshNow).toHaveBeenCalledTimes(4);
});

test.each([
  ['what the answer has told shows at once, and nothing else is asked', { newbalance: '40.5' }, 40.5, 1],
  ['what nobody tells hides the balance from before', { message: 'OK' }, undefined, 2],
  ['a balance below 0 is looked up', { newbalance: -1 }, undefined, 2],
])('after a payment %s', async (_case, answer, balance, asked) => {
  const balances = '/wallet-manager/zmy/balances';
  const { api, answers, calls } = fakeBackend({
    [balances]: [{ code: '12', name: 'Compte principal', balance: 150 }],
    '/wallet-manager/zmy/wallets': [{ code: '12', name: 'Compte principal' }],
  });
  const wallets = new WalletService(api, await signedInStore());
  container
    .bind(WalletService, () => wallets)
    .bind(TelcoAccount, () => ({ refreshMainBalance: async () => 5 }) as unknown as TelcoAccount);
  await wallets.refreshBalances('2468');
  answers[balances] = new Error('offline');
  expect(await balanceAfter({ wallet: '12', pin: '2468', answer })).toBe(balance);
  expect(wallets.mainBalance?.amount).toBe(balance);
  expect(calls.filter(({ path }) => path === balances)).toHaveLength(asked);
});

test('after a payment from the airtime neither the balance from before it nor a late answer about that shows', async () => {
  const state = '/accountState';
  const holding = (amount: string) => ({ sousComptesZte: [], mainBalanceRi: amount });
  const { api, answers } = fakeBackend({ [state]: holding('55') });
  const telco = new TelcoAccount(api, await signedInStore());
  container.bind(TelcoAccount, () => telco);
  expect(await telco.refreshMainBalance()).toBe(55);
  const before = lateAnswer();
  answers[state] = () => before.answer;
  const asked = telco.loadTelcoBalance();
  answers[state] = new Error('offline');
  expect(await balanceAfter({ wallet: TELCO, pin: null, answer: { newbalance: 50 } })).toBe(50);
  before.send(holding('55'));
  await asked;
  expect(telco.mainBalance).toBeUndefined();

  answers[state] = holding('50');
  await telco.loadTelcoBalance();
  expect(telco.mainBalance?.balance).toBe('50');
});
