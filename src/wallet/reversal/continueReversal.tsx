import type { ApiError } from '../../backend/ApiError';
import { trackEvent } from '../../backend/tracking';
import { translate } from '../../core/translations/translate';
import { spacedNumber } from '../../core/values/spacedNumber';
import { askPin } from '../../session/askPin';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import { showUnknownOutcome } from '../../widgets/dialogs/showUnknownOutcome';
import { FactSheet } from '../../widgets/receipt/FactSheet';
import { OneButton } from '../../widgets/sheets/ActionButtonRow';
import { showAppBottomSheet } from '../../widgets/sheets/showAppBottomSheet';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import type { TransactionItem } from '../accounts/history/TransactionItem';
import { amountText, stripReceiverTag } from '../accounts/history/transactionTexts';
import { explainRefusal, type ReversalStore } from './ReversalStore';

/** Takes a transfer back, once the customer has seen which one it is and typed the PIN for it. */
export async function continueReversal(store: ReversalStore, item: TransactionItem): Promise<void> {
  const secret = (await confirmReversal(item)) ? await askPin() : null;
  if (secret) await cancelTransaction(store, item, secret);
}

function confirmReversal(item: TransactionItem): Promise<boolean> {
  return showAppBottomSheet(
    <FactSheet
      title={translate('P2P_REVERSAL.CONFIRM')}
      amount={amountText(item)}
      facts={[
        [translate('RECAP_PAGE.CONTACT'), item.fromToName],
        [translate('LAST_TRANSACTIONS_PAGE.NUMBER'), spacedNumber(stripReceiverTag(item.fromTo))],
        [translate('RECAP_PAGE.REF'), item.transactionId],
      ]}
    />,
    { mayGoBack: () => true },
  );
}

async function cancelTransaction(store: ReversalStore, item: TransactionItem, secret: string): Promise<void> {
  const { transactionId, transactionAmount } = item;
  const result = await whileWaiting(() => store.cancelTransaction(item, secret));
  if (result.outcome === 'unknown') return showUnknownOutcome(amountText(item));
  if (result.outcome === 'refused') return explain(result.error);
  trackEvent('make_transaction_cancellation', { transactionId, transactionAmount });
  const message = translate('P2P_REVERSAL.OPERATION_SUCCESS', { params: { ID: transactionId } });
  await showSuccessDialog(message, { buttons: OneButton.CANCEL });
}

async function explain(error: ApiError): Promise<void> {
  const message = explainRefusal(error);
  trackEvent('failed_make_transaction_cancellation', { message });
  // A blocked customer has been told by now, and offered the way out.
  if (error.code !== 'USER_BLOCKED') await showErrorDialog(message);
}
