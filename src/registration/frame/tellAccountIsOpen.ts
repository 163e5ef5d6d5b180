import { goHome, rememberPage } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';

/** The form waits no longer to learn whether there is an account: on a slow network the customer begins with it. */
export const ACCOUNT_PATIENCE_MS = 5000;

/** For whoever wants to open an account and has one: the phone may have ended the app before it could say so. */
export async function tellAccountIsOpen(): Promise<void> {
  await showSuccessDialog(translate('SELF_SUBSCRIPTION.ACCOUNT_IS_OPEN'), { buttons: 'back' });
  await goHome();
}

/** The same once the answer is here, however late: nobody shall fill in the whole form for nothing. */
export async function tellIfAccountIsOpen(answer: Promise<boolean | undefined>): Promise<void> {
  const isStillHere = rememberPage();
  if ((await answer) && isStillHere()) await tellAccountIsOpen();
}
