import { goHome } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import { OneButton } from '../../widgets/sheets/ActionButtonRow';

/** For whoever wants to open an account and has one: the phone may have ended the app before it could say so. */
export async function tellAccountIsOpen(): Promise<void> {
  await showSuccessDialog(translate('SELF_SUBSCRIPTION.ACCOUNT_IS_OPEN'), { buttons: OneButton.CANCEL });
  await goHome();
}
