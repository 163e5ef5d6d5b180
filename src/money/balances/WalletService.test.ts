import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { container } from '../../core/Container';
import { PinKeeper } from '../../session/pin/PinKeeper';
import { fakeBackend } from '../../testing/fakeBackend';
import { lateAnswer } from '../../testing/lateAnswer';
import { signedInStore } from '../../testing/signedInStore';
import { showBalanceError } from './showBalanceError';
import { WalletService } from './WalletService';

vi.mock('./showBalanceError', () => ({ showBalanceError: vi.fn() }));

const BALANCES = '/wallet-manager/zmy/balances';
const WALLETS = '/wallet-manager/zmy/wallets';
const wallets = [{ name: 'Compte principal', code: '12', grade: 'STANDARD', currency: 'BWP' }];
const main = { code: '12', name: 'Compte principal', balance: '1500.20' };

async function walletService(balances: unknown, data = {}) {
  const backend = fakeBackend({ [BALANCES]: balances, [WALLETS]: wallets });
  const storeData = await signedInStore(data);
  const service = new WalletService(backend.api, storeData);
  const amounts = () => service.balances.value.map((line) => [line.code, line.amount]);
  const asked = () => backend.calls.filter((call) => call.path === BALANCES).length;
  return { ...backend, storeData, service, amounts, asked };
}

describe('WalletService', () => {
  afterEach(() => void vi.clearAllMocks());

  it('asks with the wallets of the customer and sorts what comes by code', async () => {
    const { service, calls, amounts } = await walletService([
      main,
      { code: '9', amount: 20.5 },
      { code: '13', balance: 0 },
    ]);
    service.balanceShown.value = true;
    await service.refreshBalances('2468');
    expect(calls.at(-1)).toEqual({
      path: BALANCES,
      query: { noLog: false },
      body: {
        msisdn: '71000001',
        pin: '~2468',
        wallets: [{ name: 'Compte principal', code: 12, grade: 'STANDARD', currency: 'BWP', isMain: true }],
      },
    });
    expect(amounts()).toEqual([
      ['9', 20.5],
      ['12', 1500.2],
      ['13', 0],
    ]);
    expect(service.balanceShown.value).toBe(true);
    await service.fetchWalletBalances('2468');
    expect(service.balanceShown.value).toBe(false);
  });

  it('leaves out only what can’t be read, and shows an account in the minus', async () => {
    const unknown = [{ code: '14', error: 'x' }, { code: '15' }, { code: '16', balance: '' }];
    const { service, amounts } = await walletService([{ ...main, balance: '-12.5' }, ...unknown]);
    await service.refreshBalances('');
    expect(amounts()).toEqual([['12', -12.5]]);
  });

  it.each([
    ['a refusal of the main wallet', [{ code: '12', error: 'CODE:00359;Changez le code' }], 1],
    ['an answer without wallets', [], 0],
    ['an answer without the main wallet', [{ code: '14', balance: 3 }], 0],
    ['an answer that is no list', 'Bonjour', 0],
    ['an amount that is no number', [{ code: '12', balance: 'abc' }], 0],
    ['a lost connection', new Error('offline'), 0],
  ])('keeps the last balances after %s and forgets the PIN', async (_case, answer, dialogs) => {
    const { service, answers, amounts } = await walletService([main]);
    await service.refreshBalances('');
    answers[BALANCES] = answer;
    await container.get(PinKeeper).remember('2468');
    await expect(service.refreshBalances('', { showErrors: false })).rejects.toThrow();
    expect(showBalanceError).not.toHaveBeenCalled();
    await expect(service.refreshBalances('1')).rejects.toThrow();
    await vi.waitFor(() => expect(showBalanceError).toHaveBeenCalledTimes(dialogs));
    expect(amounts()).toEqual([['12', 1500.2]]);
    expect(container.get(PinKeeper).pin).toBeNull();
  });

  it('takes a balance that an operation has told, and no older answer after it', async () => {
    const { service, answers, asked, amounts } = await walletService([main]);
    await service.refreshBalances('');
    const { answer, send } = lateAnswer();
    answers[BALANCES] = () => answer;
    const late = service.refreshBalances('');
    await vi.waitFor(() => expect(asked()).toBe(2));
    await service.fetchWalletBalances('', { code: '12', amount: 500 });
    send([main]);
    await late;
    expect(amounts()).toEqual([['12', 500]]);

    answers[BALANCES] = [main];
    await service.fetchWalletBalances('', { code: '14', amount: 3 });
    expect(asked()).toBe(3);
    expect(amounts()).toEqual([['12', 1500.2]]);
  });

  it('leaves nothing of the former line to the next one', async () => {
    const { service, storeData, amounts } = await walletService([main], { _ZMY_WALLETS: wallets });
    await service.refreshBalances('');
    service.balanceShown.value = true;
    await storeData.changeLine('71000002');
    expect(amounts()).toEqual([]);
    expect(service.wallets.value).toEqual([]);
    expect(service.balanceShown.value).toBe(false);
    expect(storeData.data._ZMY_WALLETS).toBeUndefined();
  });

  it('never sends the PIN of one line for the next, whose owner it would cost a try', async () => {
    const { service, storeData, answers, asked } = await walletService([main]);
    const list = lateAnswer();
    answers[WALLETS] = () => list.answer;
    const refreshing = service.refreshBalances('2468');
    await storeData.changeLine('71000002');
    list.send(new Error('too late'));
    await expect(refreshing).rejects.toThrow();
    expect(asked()).toBe(0);
  });

  it('asks with the stored wallets while the newest list hangs, which is asked for once', async () => {
    const { service, answers, amounts, calls } = await walletService([main], { _ZMY_WALLETS: wallets });
    answers[WALLETS] = () => new Promise(() => {});
    await service.refreshBalances('');
    await service.refreshBalances('');
    expect(amounts()).toEqual([['12', 1500.2]]);
    expect(calls.filter(({ path }) => path === WALLETS)).toHaveLength(1);
  });

  it('asks for the main wallet alone when nobody has ever said which there are, nor does in time', async () => {
    vi.useFakeTimers();
    const { service, answers, amounts, calls } = await walletService([main]);
    answers[WALLETS] = () => new Promise(() => {});
    const refreshing = service.refreshBalances('2468');
    await vi.advanceTimersByTimeAsync(3000);
    await refreshing;
    expect(amounts()).toEqual([['12', 1500.2]]);
    expect(calls.at(-1)?.body).toMatchObject({ wallets: [{ code: 12, isMain: true }] });
    vi.useRealTimers();
  });

  it('a payment offers the stored wallets at once, and newer ones the next time', async () => {
    const { service, answers } = await walletService([main], { _ZMY_WALLETS: wallets });
    const { answer, send } = lateAnswer<object[]>();
    answers[WALLETS] = () => answer;
    expect(await service.findWallets()).toMatchObject([{ name: 'Compte principal' }]);
    send([{ code: '12', name: 'Courant' }]);
    await vi.waitFor(async () => expect(await service.findWallets()).toMatchObject([{ name: 'Courant' }]));
  });

  it('sends the stored wallets of a customer who lost the money account, and asks for none', async () => {
    const { service, calls } = await walletService([main], { hasNotZmy: true, _ZMY_WALLETS: wallets });
    await service.refreshBalances('');
    expect(calls.map((call) => call.path)).toEqual([BALANCES]);
    expect(calls[0]?.body).toMatchObject({ wallets: [{ code: 12 }] });
  });

  describe('in the foreground', () => {
    beforeEach(() => void vi.useFakeTimers({ now: Date.parse('2026-03-01T08:00:00Z') }));
    afterEach(() => void vi.useRealTimers());

    it('refreshes once a minute with the remembered PIN, however often the app comes back, and tells no troubles', async () => {
      const { service, asked, answers } = await walletService([main]);
      service.startWalletPolling();
      await vi.advanceTimersByTimeAsync(0);
      expect(asked()).toBe(0);
      await container.get(PinKeeper).remember('2468');
      await vi.advanceTimersByTimeAsync(60_000);
      expect(asked()).toBe(1);
      for (let times = 0; times < 3; times++) {
        service.stopWalletPolling();
        service.startWalletPolling();
        await vi.advanceTimersByTimeAsync(10_000);
      }
      expect(asked()).toBe(1);
      await vi.advanceTimersByTimeAsync(120_000);
      expect(asked()).toBe(3);
      answers[BALANCES] = [{ code: '12', error: 'CODE:00359;Changez le code' }];
      await vi.advanceTimersByTimeAsync(60_000);
      expect(asked()).toBe(4);
      expect(showBalanceError).not.toHaveBeenCalled();
      service.stopWalletPolling();
      await vi.advanceTimersByTimeAsync(600_000);
      expect(asked()).toBe(4);
    });
  });
});
