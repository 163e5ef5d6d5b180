import { isToldByApp } from '../../../../backend/isToldByApp';
import { isUserBlocked } from '../../../../backend/userBlock';
import { container } from '../../../../core/Container';
import { NavDirection } from '../../../../core/navigation/Navigator';
import { isInSight, openRoute } from '../../../../core/navigation/navigation';
import type { Layer } from '../../../../core/navigation/PageStack';
import { StoreData } from '../../../../core/StoreData';
import { translate } from '../../../../core/translations/translate';
import { BalancesRefused } from '../../../../money/balances/BalancesRefused';
import { showBalanceError } from '../../../../money/balances/showBalanceError';
import { withPin } from '../../../../session/pin/withPin';
import { showErrorDialog } from '../../../../widgets/dialogs/showErrorDialog';
import { showMessageSheet } from '../../../../widgets/sheets/showMessageSheet';
import type { BankOperationStore } from './BankOperationStore';

/**
 * The accounts open with the PIN only. Who has none at a bank is led to where one is linked. False when the page has
 * nothing to show; whoever has left it meanwhile is told nothing.
 */
export async function openAccounts(store: BankOperationStore, page: Layer<unknown>): Promise<boolean> {
  try {
    const opened = await withPin(translate('FINANCIAL_SERVICES.BANKING_OPERATION'), async (pin) => ({
      problem: await store.open(pin),
    }));
    return opened !== undefined && (await judge(opened.problem, store, page));
  } catch (error) {
    if (error instanceof BalancesRefused) {
      if (isInSight(page)) await showBalanceError(error);
    } else if (!isToldByApp(error)) throw error;
    return false;
  }
}

async function judge(
  problem: string | undefined,
  store: BankOperationStore,
  page: Layer<unknown>,
): Promise<boolean> {
  if (!problem && store.bankAccounts.value?.length) return true;
  if (!isInSight(page)) return false;
  if (problem) {
    // Of a blocked account the app has told already.
    if (!isUserBlocked(container.get(StoreData))) await showErrorDialog(problem);
    return false;
  }
  const wantsOne = await showMessageSheet(translate('FINANCIAL_SERVICES.BANKS_IS_EMPTY'), {
    title: translate('FINANCIAL_SERVICES.NO_BANK'),
    okLabel: translate('FINANCIAL_SERVICES.LINK'),
    cancelLabel: translate('CLOSE'),
  });
  if (wantsOne) {
    void openRoute('/zmy/financial-services/subscription', { direction: NavDirection.REPLACE });
  }
  return wantsOne;
}
