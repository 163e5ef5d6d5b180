import { container } from '../core/Container';
import { goHome, rememberPage } from '../core/navigation/navigation';
import { StoreData } from '../core/StoreData';
import { translate } from '../core/translations/translate';
import { showErrorDialog } from '../widgets/dialogs/showErrorDialog';
import { ZmyAccount } from './moneyAccount/ZmyAccount';
import { askVerifiedPin } from './pin/askVerifiedPin';

/**
 * For pages with what only the owner of the money account may see: true once the PIN was right. Whoever gives up finds
 * home; whoever has no account, and so no PIN, is told how to open one and stays. A fingerprint doesn't do: with what they
 * read there, whoever the phone lets in could take the account over.
 */
export async function confirmOwner(purpose: string): Promise<boolean> {
  const { ownNumber } = container.get(StoreData);
  const account = container.get(ZmyAccount);
  const isStillHere = rememberPage();
  const pin = account.hasNoZmyAccount()
    ? null
    : await askVerifiedPin(ownNumber, { purpose, hideBiometrics: true });
  // A PIN that has closed the account may have led to where it is opened again.
  if (pin !== null || !isStillHere()) return pin !== null;
  // On a slow network it may turn out only now that there is none.
  if (account.hasNoZmyAccount()) {
    await showErrorDialog(translate('SELF_SUBSCRIPTION.CREATE_NEW_ACCOUNT_RESUME_MESSAGE'));
  } else await goHome();
  return false;
}
