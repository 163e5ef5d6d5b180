import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';
import { fieldsOf, numberOf } from '../../core/values/fieldReaders';
import { pause } from '../../core/values/pause';
import { type BalancesOptions, WalletService } from '../../money/balances/WalletService';
import { TelcoAccount } from '../../money/telco/TelcoAccount';
import { TELCO } from '../Payment';

interface Paid {
  wallet: string | null;
  pin: string | null;
  answer: unknown;
}

/**
 * Brings every balance up to date, and gives the one that the receipt tells; nothing when nobody can. What the answer has
 * told holds at once. Without that nothing shows until the back end has said it: what stood there is no longer true.
 */
export async function balanceAfter(
  { wallet, pin, answer }: Paid,
  balanceOf = wallet,
): Promise<number | undefined> {
  const telco = container.get(TelcoAccount);
  if (wallet === TELCO) telco.coverBalance();
  const airtime = telco.refreshMainBalance();
  if (wallet === null) return undefined;
  const { newbalance, newBalance } = fieldsOf(answer);
  const said = numberOf(newbalance ?? newBalance) ?? -1;
  // The answer speaks of the account that paid. One below 0 says that nobody knows: the balances will tell.
  const told = balanceOf === wallet && said >= 0 ? said : undefined;
  if (wallet === TELCO) return (await airtime) ?? told;
  if (told === undefined) container.get(WalletService).coverBalances();
  const found = findBalance(pin ?? '', { code: wallet, amount: told }, balanceOf);
  return told ?? found;
}

async function findBalance(
  pin: string,
  told: Pick<BalancesOptions, 'code' | 'amount'>,
  wanted: string | null,
): Promise<number | undefined> {
  try {
    const wallets = container.get(WalletService);
    const lines = await wallets.fetchWalletBalances(pin, { ...told, showErrors: false });
    return lines.find(({ code }) => code === wanted)?.amount;
  } catch (error) {
    debugLog('The new balance is unknown', error);
    return undefined;
  }
}

/** Some payments are booked only seconds after their call. */
const LOOKS_AFTER_MS = [0, 5000, 15_000];

/** The money may have gone, so what stood on the screen until now is no proof of anything. */
export async function coverBalances(): Promise<void> {
  const storeData = container.get(StoreData);
  const { endedLines } = storeData;
  const wallets = container.get(WalletService);
  const telco = container.get(TelcoAccount);
  wallets.coverBalances();
  telco.coverBalance();
  for (const wait of LOOKS_AFTER_MS) {
    await pause(wait);
    if (endedLines !== storeData.endedLines) return;
    await Promise.all([wallets.refreshNow(), telco.refreshMainBalance()]);
  }
}
