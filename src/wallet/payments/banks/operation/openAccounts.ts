import { type Layer, NavDirection } from '../../../../core/navigation/Navigator';
import { isInSight, openRoute } from '../../../../core/navigation/navigation';
import { translate } from '../../../../core/translations/translate';
import { withPin } from '../../../../session/pin/withPin';
import { showErrorDialog } from '../../../../widgets/dialogs/showErrorDialog';
import { showMessageSheet } from '../../../../widgets/sheets/showMessageSheet';
import type { BankOperationStore } from './BankOperationStore';

/**
 * The accounts open with the PIN only. Who has none at a bank is led to where one is linked. False when the page has
 * nothing to show; whoever has left it meanwhile is told nothing.
 */
export async function openAccounts(store: BankOperationStore, page: Layer<unknown>): Promise<boolean> {
  const opened = await withPin(translate('FINANCIAL_SERVICES.BANKING_OPERATION'), async (pin) => ({
    problem: await store.open(pin),
  }));
  if (!opened) return false;
  const { problem } = opened;
  if (!problem && store.bankAccounts.value?.length) return true;
  if (!isInSight(page)) return false;
  if (problem) {
    await showErrorDialog(problem);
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
