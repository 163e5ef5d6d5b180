/*
 * Asks for the PIN, confirms one waiting withdrawal with the back end and shows what came of it.
 * Without a PIN nothing is sent. After a success the shared live value 'pendingCashout' is lowered
 * before the dialog opens, so its readers needn't wait for the customer to close it.
 */
import { ApiClient } from '../../../backend/ApiClient';
import { ApiError } from '../../../backend/ApiError';
import { parseServerResponse } from '../../../backend/parseServerResponse';
import { container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { askPin } from '../../../session/askPin';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../../widgets/dialogs/showSuccessDialog';
import { showUnknownOutcome } from '../../../widgets/dialogs/showUnknownOutcome';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { OneButton } from '../../../widgets/sheets/ActionButtonRow';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { isRecord } from '../readRows';
import type { PendingWithdrawal } from './PendingWithdrawal';

export async function confirmPendingWithdrawal(withdrawal: PendingWithdrawal): Promise<void> {
  const pin = await askPin();
  if (!pin) return;
  try {
    const answer = await whileWaiting(
      () => sendConfirmation(withdrawal, pin),
      translate('TRANSACTION_LOADING'),
    );
    const { liveState } = container.get(StoreData);
    // The count is adjusted here without asking the back end again: 3 becomes 2. A missing count
    // is taken as 0, which gives -1, and the lower bound below turns that into 0.
    const left = (liveState.getLiveValue<number | null>('pendingCashout') ?? 0) - 1;
    liveState.setLiveValue('pendingCashout', Math.max(left, 0));
    const message = isRecord(answer) ? answer.message : answer;
    await showSuccessDialog(String(message), { buttons: OneButton.CANCEL });
  } catch (error) {
    // With status 0 there was no answer, so the withdrawal may have gone through. The customer is
    // told that the outcome is unknown, not that it failed.
    if (error instanceof ApiError && error.status === 0) {
      return showUnknownOutcome(formatMoney(withdrawal.amount));
    }
    await showErrorDialog(parseServerResponse('TRANSFERT_PAGE.ERROR', (error as Error).message));
  }
}

/** The agent's side reckons the fee: the app always sends none. */
function sendConfirmation(withdrawal: PendingWithdrawal, pin: string): Promise<unknown> {
  // The back end knows the initiator as retailer and the transaction's id as txnId, hence the
  // renaming.
  const { amount, initiator: retailer, transactionId: txnId } = withdrawal;
  const body = { amount, retailer, txnId, action: '0', fees: 0, pin };
  return container.get(ApiClient).postJson('/wallet-manager/confirm-transaction', body, { onlyOnce: true });
}
