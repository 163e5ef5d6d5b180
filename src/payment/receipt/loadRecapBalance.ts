import type { Container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { tryParseNumber } from '../../core/values/tryParseNumber';
import { mainWalletCode } from '../../wallet/accounts/balances/mainWalletCode';
import { WalletService } from '../../wallet/accounts/balances/WalletService';
import { TelcoAccount } from '../../wallet/accounts/telco/TelcoAccount';

export interface PayingAccount {
  /** The scrambled PIN of the payment. Without one the airtime has paid. */
  pin?: string;
  /** The money wallet that has paid; the main one when absent. */
  walletId?: string;
  /** What the operation's own answer has told. */
  currentBalance?: number;
}

/** What the account that paid holds now; nothing when nobody can tell. Never fails. */
export async function loadRecapBalance(
  container: Container,
  paidWith: PayingAccount,
): Promise<number | undefined> {
  const { pin, walletId = mainWalletCode(), currentBalance } = paidWith;
  try {
    const balance =
      pin === undefined
        ? await loadRecapTelcoBalance(container)
        : await walletBalance(container, pin, walletId, currentBalance);
    return balance ?? currentBalance;
  } catch (error) {
    debugLog('The new balance is unknown', error);
    return currentBalance;
  }
}

async function walletBalance(
  container: Container,
  pin: string,
  code: string,
  amount: number | undefined,
): Promise<number | undefined> {
  const lines = await container
    .get(WalletService)
    .fetchWalletBalances(pin, { code, amount, showErrors: false });
  return lines.find((line) => line.code === code)?.amount;
}

async function loadRecapTelcoBalance(container: Container): Promise<number | undefined> {
  const { main } = await container.get(TelcoAccount).fetchAccountState();
  return tryParseNumber(main.balance ?? '');
}
