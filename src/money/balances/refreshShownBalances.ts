import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { withKeptPin } from '../../session/keptPin';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { TelcoAccount } from '../telco/TelcoAccount';
import { BalancesRefused } from './BalancesRefused';
import { WalletService } from './WalletService';

/** For a customer who wants to see what is true now. Hidden balances are left alone, and no PIN is asked for. */
export async function refreshShownBalances(): Promise<void> {
  const areFresh = await Promise.all([refreshMoney(), refreshAirtime()]);
  if (areFresh.includes(false)) showErrorToast(translate('ERROR_WHILE_OPERATION'));
}

async function refreshMoney(): Promise<boolean> {
  const wallets = container.get(WalletService);
  if (!wallets.areBalancesWanted) return true;
  try {
    await withKeptPin((pin) => wallets.refreshBalances(pin, { noLog: true }));
    return true;
  } catch (error) {
    debugLog('The balances stay as they were', error);
    // What the back end has against the PIN or the account is told already.
    return error instanceof BalancesRefused;
  }
}

async function refreshAirtime(): Promise<boolean> {
  const telco = container.get(TelcoAccount);
  return !telco.isBalanceWanted || (await telco.refreshMainBalance()) !== undefined;
}
