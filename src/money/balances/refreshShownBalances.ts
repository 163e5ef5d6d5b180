import { reasonOf } from '../../backend/reasonOf';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { rememberPage } from '../../core/navigation/navigation';
import { withKeptPin } from '../../session/pin/withKeptPin';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { TelcoAccount } from '../telco/TelcoAccount';
import { BalancesRefused } from './BalancesRefused';
import { WalletService } from './WalletService';

/** For a customer who wants to see what is true now. Hidden balances are left alone, and no PIN is asked for. */
export async function refreshShownBalances(): Promise<void> {
  const telco = container.get(TelcoAccount);
  const isStillThere = rememberPage();
  const problems = await Promise.all([
    refreshMoney(),
    telco.isBalanceWanted ? telco.loadTelcoBalance() : undefined,
  ]);
  const problem = problems.find(Boolean);
  if (problem && isStillThere()) showErrorToast(problem);
}

/** Gives the reason when that fails. */
async function refreshMoney(): Promise<string | undefined> {
  const wallets = container.get(WalletService);
  if (!wallets.areBalancesWanted) return undefined;
  try {
    await withKeptPin((pin) => wallets.refreshBalances(pin, { noLog: true }));
    return undefined;
  } catch (error) {
    debugLog('The balances stay as they were', error);
    // What the back end has against the PIN or the account is told already.
    return error instanceof BalancesRefused ? undefined : reasonOf(error, '', 'ERROR_WITH_EMOJI');
  }
}
