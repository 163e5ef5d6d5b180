import { translate } from '../../core/translations/translate';
import { showUnderWayDialog } from '../../widgets/dialogs/showUnderWayDialog';

/** The customer has left the page of a payment that still waits for its answer, and begins another one. */
export async function tellOtherUnderWay(): Promise<void> {
  await showUnderWayDialog(translate('PAYMENT.OTHER_UNDER_WAY'));
}
