import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { fieldsOf } from '../../core/values/fieldReaders';
import { tryParseNumber } from '../../core/values/tryParseNumber';
import { WalletService } from '../../wallet/accounts/balances/WalletService';
import { TelcoAccount } from '../../wallet/accounts/telco/TelcoAccount';
import { TELCO } from '../Payment';

interface Paid {
  wallet: string | null;
  pin: string | null;
  answer: unknown;
}

/** Brings every balance up to date, and gives what the account that paid holds now; nothing when nobody can tell. */
export async function balanceAfter({ wallet, pin, answer }: Paid): Promise<number | undefined> {
  const airtime = container.get(TelcoAccount).refreshMainBalance();
  if (wallet === null) return undefined;
  if (wallet === TELCO) return airtime;
  const { newbalance, newBalance } = fieldsOf(answer);
  const told = tryParseNumber(String(newbalance ?? newBalance ?? ''));
  try {
    const lines = await container.get(WalletService).fetchWalletBalances(pin ?? '', { showErrors: false });
    return lines.find(({ code }) => code === wallet)?.amount ?? told;
  } catch (error) {
    debugLog('The new balance is unknown', error);
    return told;
  }
}

/** The money may have gone, so what stood on the screen until now is no proof of anything. */
export function coverBalances(): void {
  container.get(WalletService).coverBalances();
  void container.get(TelcoAccount).refreshMainBalance();
}
