import { beforeEach, describe, expect, it, vi } from 'vitest';
import { container } from '../../core/Container';
import { askPin } from '../../session/pin/askPin';
import { PinKeeper } from '../../session/pin/PinKeeper';
import { fakeBackend } from '../../testing/fakeBackend';
import { signedInStore } from '../../testing/signedInStore';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { WalletService } from '../balances/WalletService';
import { MoneyCardStore } from './MoneyCardStore';

vi.mock('../../session/pin/askPin', () => ({
  // After a wrong one the customer gives up.
  askPin: vi.fn(async ({ message }: { message?: string }) => (message ? null : '2468')),
}));
vi.mock('../balances/showBalanceError', () => ({ showBalanceError: vi.fn() }));
vi.mock('../../core/navigation/navigation', () => ({ rememberPage: () => () => true }));
vi.mock('../../widgets/toasts/showErrorToast', () => ({ showErrorToast: vi.fn() }));

const BALANCES = '/wallet-manager/zmy/balances';

async function moneyCard() {
  const backend = fakeBackend({
    [BALANCES]: [
      { code: '12', balance: 75 },
      { code: '21', balance: 9 },
    ],
    '/wallet-manager/zmy/wallets': [{ code: '12', name: 'Compte principal' }],
  });
  const storeData = await signedInStore();
  const wallets = new WalletService(backend.api, storeData);
  const newCard = () => new MoneyCardStore(wallets, storeData);
  const asked = () => backend.calls.filter((call) => call.path === BALANCES).length;
  return { ...backend, wallets, newCard, card: newCard(), asked };
}

describe('MoneyCardStore', () => {
  beforeEach(() => void vi.clearAllMocks());

  it('shows the balances on every page once the PIN has opened them, and hides them without a request', async () => {
    const { card, newCard, asked } = await moneyCard();
    await card.start();
    expect(askPin).not.toHaveBeenCalled();
    await card.toggleBalances();
    expect(container.get(PinKeeper).pin).toBe('2468');
    const nextPage = newCard();
    expect([card.isRevealed.value, nextPage.isRevealed.value]).toEqual([true, true]);
    await nextPage.toggleBalances();
    expect([card.isRevealed.value, asked()]).toEqual([false, 1]);
  });

  it.each([
    ['a cancelled PIN', null, undefined, 0],
    ['a refused PIN', '2468', [{ code: '12', error: 'CODE:INVALID_PIN;MESSAGE:Code faux' }], 0],
    ['an answer without the main wallet', '2468', [{ code: '21', balance: 9 }], 1],
    [
      'a main balance that makes no sense',
      '2468',
      [
        { code: '12', balance: '' },
        { code: '21', balance: 9 },
      ],
      1,
    ],
  ])(
    'stays hidden after %s, also when balances are known from before',
    async (_case, pin, answer, toasts) => {
      const { card, wallets, answers } = await moneyCard();
      await wallets.refreshBalances('');
      if (answer) answers[BALANCES] = answer;
      vi.mocked(askPin).mockResolvedValueOnce(pin);
      await card.toggleBalances();
      expect(card.isRevealed.value).toBe(false);
      expect(showErrorToast).toHaveBeenCalledTimes(toasts);
    },
  );

  it('opens the other wallets with one question, and with none when they are known', async () => {
    const { card, newCard, asked, wallets } = await moneyCard();
    await card.showBalance();
    expect([card.isExpanded.value, card.isRevealed.value, asked()]).toEqual([true, true, 1]);
    await wallets.fetchWalletBalances('', { code: '12', amount: 5 });
    const nextPage = newCard();
    await nextPage.showBalance();
    expect([nextPage.isExpanded.value, nextPage.isRevealed.value, asked()]).toEqual([true, true, 1]);
    await wallets.fetchWalletBalances('~');
    expect(nextPage.isRevealed.value).toBe(false);
  });
});
