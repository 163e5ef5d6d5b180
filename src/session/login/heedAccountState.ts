import { BackendEvents } from '../../backend/BackendEvents';
import { container } from '../../core/Container';
import { isSignedIn } from '../../core/customer';
import { whenPaymentIsTold } from '../../core/paymentUnderWay';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { logoutQuietly, openWelcome } from '../logout';
import { isAccountClosed } from '../moneyAccount/moneyState';
import { ZmyAccount } from '../moneyAccount/ZmyAccount';
import { takeWantedPage } from '../wantedPage';

/**
 * On a slow network customers are in before anybody has said whether the operator has closed their money account: the
 * answer counts however late it comes.
 */
export async function heedAccountState(state: Promise<unknown>): Promise<void> {
  const storeData = container.get(StoreData);
  const account = container.get(ZmyAccount);
  const isBlockTold = account.isBlockNews();
  await state;
  if (!isSignedIn.in(storeData)) return;
  if (isAccountClosed.in(storeData)) {
    await whenPaymentIsTold();
    await refuseClosedAccount();
  } else if (account.isBlockNews() && !isBlockTold) await container.get(BackendEvents).userBlocked();
}

/** For a start of the app after a sign-in to which that answer never came, or was that there is no account. */
export async function askForAccountState(): Promise<void> {
  const { ownNumber } = container.get(StoreData);
  await heedAccountState(container.get(ZmyAccount).checkClientZmyState(ownNumber));
}

export async function refuseClosedAccount(): Promise<void> {
  takeWantedPage();
  await logoutQuietly();
  await openWelcome();
  await showErrorDialog(translate('LOGINPAGE.NOT_AUTHORIZED'));
}
