import { ApiClient } from '../../backend/ApiClient';
import type { ApiError } from '../../backend/ApiError';
import { parseServerResponse } from '../../backend/parseServerResponse';
import { type MoneyOutcome, postMoney } from '../../backend/postMoney';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { askPin } from '../../session/askPin';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import { showUnknownOutcome } from '../../widgets/dialogs/showUnknownOutcome';
import { formatMoney } from '../../widgets/format/formatMoney';
import { OneButton } from '../../widgets/sheets/ActionButtonRow';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { isRecord } from '../accounts/readRows';
import type { PendingWithdrawal } from './PendingWithdrawal';

export async function confirmPendingWithdrawal(withdrawal: PendingWithdrawal): Promise<void> {
  const pin = await askPin();
  if (!pin) return;
  const result = await whileWaiting(
    () => confirmTransaction(withdrawal, pin),
    translate('TRANSACTION_LOADING'),
  );
  if (result.outcome === 'unknown') return showUnknownOutcome(formatMoney(withdrawal.amount));
  if (result.outcome === 'refused') return explain(result.error);
  countDown();
  const { answer } = result;
  const message = isRecord(answer) && answer.message ? String(answer.message) : undefined;
  await showSuccessDialog(message ?? translate('TRANSFERT_PAGE.CASHOUT_CONFIRMED'), {
    buttons: OneButton.CANCEL,
  });
}

/** The agent's side reckons the fee: the app always sends none. */
function confirmTransaction(withdrawal: PendingWithdrawal, pin: string): Promise<MoneyOutcome> {
  const { amount, initiator: retailer, transactionId: txnId } = withdrawal;
  const body = { amount, retailer, txnId, action: '0', fees: 0, pin };
  return postMoney(container.get(ApiClient), '/wallet-manager/confirm-transaction', body);
}

function countDown(): void {
  const { liveState } = container.get(StoreData);
  const left = (liveState.getLiveValue<number | null>('pendingCashout') ?? 0) - 1;
  liveState.setLiveValue('pendingCashout', Math.max(left, 0));
}

async function explain({ code, message }: ApiError): Promise<void> {
  // By now the customer has been told, and offered the way out.
  if (code === 'USER_BLOCKED') return;
  await showErrorDialog(parseServerResponse('TRANSFERT_PAGE.ERROR', message));
}
