import { ApiClient } from '../../../backend/ApiClient';
import { type MoneyOutcome, postMoney } from '../../../backend/postMoney';
import { container } from '../../../core/Container';
import { goHome } from '../../../core/navigation/navigation';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { PaymentRecapSheet } from '../../../payment/lastLook/PaymentRecapSheet';
import { showChooserSheet } from '../../../payment/lastLook/showChooserSheet';
import type { PaymentEnd } from '../../../payment/PaymentEnd';
import { addNumberToRecents } from '../../../widgets/contacts/addNumberToRecents';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../../widgets/dialogs/showSuccessDialog';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import type { BonusTransfer } from './BonusTransferStore';
import { DebitAccountSelector } from './DebitAccountSelector';

/** The numbers that the customer has given a bonus to. */
export const RECENT_BONUS_RECEIVERS = 'FAVS.SERVICES.P2PT';

/** From the customer's "send" to the word about what became of it. */
export async function runBonusTransfer(transfer: BonusTransfer): Promise<PaymentEnd> {
  if (!(await showBonusTransferSheet(transfer))) return 'cancelled';
  const { outcome } = await whileWaiting(() => transferBonus(transfer), translate('TRANSACTION_LOADING'));
  if (outcome === 'refused') {
    await showErrorDialog(translate('BUY_FORFAIT_AND_DATA.P2PT_RESUME_ERROR_MESSAGE'));
  } else if (outcome === 'unknown') {
    await showErrorDialog(translate('BONUS_TRANSFER.UNKNOWN_OUTCOME'));
  } else {
    void addNumberToRecents(RECENT_BONUS_RECEIVERS, transfer.receiver);
    await showSuccess();
  }
  return outcome;
}

function transferBonus({ receiver, amount }: BonusTransfer): Promise<MoneyOutcome> {
  return postMoney(container.get(ApiClient), '/transfer/bonus', {
    receiverMsisdn: receiver.msisdn,
    senderMsisdn: container.get(StoreData).data.msisdn,
    amount: String(amount),
    pinCode: null,
  });
}

function showBonusTransferSheet({ receiver, amount }: BonusTransfer): Promise<boolean> {
  const title = translate('BONUS_TRANSFER.TITLE');
  return showChooserSheet(
    title,
    <PaymentRecapSheet receiver={receiver} title={title} amount={amount} total={amount} />,
    (onChoiceChange) => <DebitAccountSelector amount={amount} onChoiceChange={onChoiceChange} />,
  );
}

async function showSuccess(): Promise<void> {
  const wantsMore = await showSuccessDialog(translate('BUY_FORFAIT_AND_DATA.P2PT_RESUME_SUCCESS_MESSAGE'), {
    okLabel: translate('RESUME_REDO_CHOICE'),
    cancelLabel: translate('CLOSE'),
    showReceiptHint: false,
  });
  if (!wantsMore) void goHome();
}
