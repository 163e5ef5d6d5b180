import { translate } from '../../core/translations/translate';
import { pay } from '../../payment/pay';
import { ConfirmEnabledFlag } from '../../widgets/sheets/ConfirmEnabledFlag';
import { showAppBottomSheet } from '../../widgets/sheets/showAppBottomSheet';
import { ConfirmWithdrawalDialog } from './ConfirmWithdrawalDialog';
import { noteAnswer } from './checkPendingWithdrawals';
import type { PendingWithdrawal } from './PendingWithdrawal';
import { timeLeft } from './timeLeft';
import { withdrawalPayment } from './withdrawalPayment';

/** Ignored, a withdrawal stays pending until it expires; then it can't be confirmed any more. */
export async function promptPendingWithdrawal(withdrawal: PendingWithdrawal): Promise<void> {
  if (!timeLeft(withdrawal.date)) return;
  const confirmFlag = new ConfirmEnabledFlag();
  const agrees = await showAppBottomSheet(
    <ConfirmWithdrawalDialog
      withdrawal={withdrawal}
      onExpired={() => confirmFlag.setConfirmDisabled(true)}
    />,
    {
      okLabel: translate('CONFIRM'),
      cancelLabel: translate('IGNORE'),
      confirmFlag,
      isDismissible: false,
      draggable: false,
    },
  );
  const end = agrees && (await pay(withdrawalPayment(withdrawal)));
  if (end !== 'cancelled') await noteAnswer(withdrawal);
}
