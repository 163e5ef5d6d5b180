import { translate } from '../../core/translations/translate';
import { showAppBottomSheet } from '../../widgets/sheets/showAppBottomSheet';
import { ConfirmWithdrawalDialog } from './ConfirmWithdrawalDialog';
import { confirmPendingWithdrawal } from './confirmPendingWithdrawal';
import type { PendingWithdrawal } from './PendingWithdrawal';

/** Ignored, a withdrawal stays pending until it expires. */
export async function promptPendingWithdrawal(withdrawal: PendingWithdrawal): Promise<void> {
  const agrees = await showAppBottomSheet(<ConfirmWithdrawalDialog withdrawal={withdrawal} />, {
    okLabel: translate('CONFIRM'),
    cancelLabel: translate('IGNORE'),
    isDismissible: false,
    draggable: false,
  });
  if (agrees) await confirmPendingWithdrawal(withdrawal);
}
