import { expect, test, vi } from 'vitest';
import { Container } from '../../core/Container';
import { WalletService } from '../../wallet/accounts/balances/WalletService';
import { TelcoAccount } from '../../wallet/accounts/telco/TelcoAccount';
import { loadRecapBalance, type PayingAccount } from './loadRecapBalance';

const UNREACHABLE = new Error('No answer');

/** `wallets` and `airtime` are what the back end answers. */
async function balanceAfter(paidWith: PayingAccount, wallets: unknown, airtime: unknown) {
  const answer = async (value: unknown) => {
    if (value instanceof Error) throw value;
    return value;
  };
  const fetchWalletBalances = vi.fn(() => answer(wallets));
  const container = new Container()
    .bind(WalletService, () => ({ fetchWalletBalances }) as unknown as WalletService)
    .bind(TelcoAccount, () => ({ fetchAccountState: () => answer(airtime) }) as unknown as TelcoAccount);
  return loadRecapBalance(container, paidWith);
}

test.each<[string, PayingAccount, unknown, number | undefined]>([
  ['the main wallet', { pin: 'x' }, [{ code: '12', amount: 40 }], 40],
  ['an empty wallet', { pin: 'x' }, [{ code: '12', amount: 0 }], 0],
  ['the wallet that has paid', { pin: 'x', walletId: '21' }, [{ code: '21', amount: 7 }], 7],
  ['a wallet that the answer lacks', { pin: 'x', walletId: '21' }, [{ code: '12', amount: 40 }], undefined],
  ['no answer', { pin: 'x' }, UNREACHABLE, undefined],
  ['no answer, but the operation’s own has told', { pin: 'x', currentBalance: 12 }, UNREACHABLE, 12],
])('%s', async (_case, paidWith, wallets, expected) => {
  expect(await balanceAfter(paidWith, wallets, UNREACHABLE)).toBe(expected);
});

test('without a PIN the airtime has paid', async () => {
  expect(await balanceAfter({}, UNREACHABLE, { main: { balance: '35.5' } })).toBe(35.5);
  expect(await balanceAfter({}, UNREACHABLE, { main: {} })).toBeUndefined();
});
