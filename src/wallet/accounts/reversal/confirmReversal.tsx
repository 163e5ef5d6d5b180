/*
 * Leads the customer from a summary of one transfer through the PIN prompt to the request that
 * cancels it, then reports one of three outcomes: done, refused or unknown. A falsy answer from
 * the sheet or from the prompt ends the flow without a request or a message. A failed request is
 * turned into a dialog here and doesn't reach the caller.
 */
import { ApiError } from '../../../backend/ApiError';
import { trackEvent } from '../../../backend/tracking';
import { translate } from '../../../core/translations/translate';
import { askPin } from '../../../session/askPin';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../../widgets/dialogs/showSuccessDialog';
import { showUnknownOutcome } from '../../../widgets/dialogs/showUnknownOutcome';
import { OneButton } from '../../../widgets/sheets/ActionButtonRow';
import { showAppBottomSheet } from '../../../widgets/sheets/showAppBottomSheet';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { FactSheet } from '../FactSheet';
import type { TransactionItem } from '../history/TransactionItem';
import { amountText, counterpartNumber } from '../history/transactionTexts';
import { explainRefusal, type ReversalStore } from './ReversalStore';

/** Takes a transfer back, once the customer has seen which one it is and typed the PIN for it. */
export async function confirmReversal(store: ReversalStore, item: TransactionItem): Promise<void> {
  const isSure = await showAppBottomSheet(
    <FactSheet
      title={translate('P2P_REVERSAL.CONFIRM')}
      amount={amountText(item)}
      facts={[
        [translate('RECAP_PAGE.CONTACT'), item.fromToName],
        [translate('LAST_TRANSACTIONS_PAGE.NUMBER'), counterpartNumber(item)],
        [translate('RECAP_PAGE.TXNID'), item.transactionId],
      ]}
    />,
  );
  const secret = isSure ? await askPin() : null;
  if (secret) await cancelTransaction(store, item, secret);
}

async function cancelTransaction(store: ReversalStore, item: TransactionItem, secret: string): Promise<void> {
  const { transactionId, transactionAmount } = item;
  try {
    // The waiting display spans only the request, so it is over before a dialog opens.
    await whileWaiting(() => store.cancelTransaction(item, secret));
  } catch (error) {
    const message = explainRefusal(error);
    trackEvent('failed_make_transaction_cancellation', { message });
    // Status 0 means that no answer came, so the transfer may or may not have been taken back and
    // mustn't be reported as refused. Other errors, ApiError or not, show the explained refusal.
    const hasNoAnswer = error instanceof ApiError && error.status === 0;
    await (hasNoAnswer ? showUnknownOutcome(amountText(item)) : showErrorDialog(message));
    // Without this return, a failed cancellation would also be tracked and announced as a success.
    return;
  }
  trackEvent('make_transaction_cancellation', { transactionId, transactionAmount });
  const message = translate('P2P_REVERSAL.OPERATION_SUCCESS', { params: { ID: transactionId } });
  await showSuccessDialog(message, { buttons: OneButton.CANCEL });
}
