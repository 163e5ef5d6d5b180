import { BackendEvents } from '../../backend/BackendEvents';
import { whenLineIsFree } from '../../backend/lineUse';
import { container } from '../../core/Container';
import { isSignedIn } from '../../core/customer';
import { whenPaymentIsTold } from '../../core/paymentUnderWay';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { logoutQuietly, openWelcome } from '../logout';
import { isAccountClosed, isAccountMissing, isAccountUnchecked } from '../moneyAccount/moneyState';
import { ZmyAccount } from '../moneyAccount/ZmyAccount';
import { takeWantedPage } from '../wantedPage';

/**
 * On a slow network customers are in before anybody has said whether the operator has closed their money account: the
 * answer counts however late it comes.
 */
export async function heedAccountState(
  state: Promise<unknown>,
  isBlockTold = container.get(ZmyAccount).isBlockNews(),
): Promise<void> {
  const storeData = container.get(StoreData);
  const account = container.get(ZmyAccount);
  await state;
  if (!isSignedIn.in(storeData)) return;
  if (isAccountClosed.in(storeData)) {
    await whenPaymentIsTold();
    await refuseClosedAccount();
  } else if (account.isBlockNews() && !isBlockTold) await container.get(BackendEvents).userBlocked();
}

/**
 * For each start of the app: since the sign-in the operator may have closed the account, or an agency opened one. Of a
 * block the sign-in has told, if it had an answer.
 */
export async function askForAccountState(): Promise<void> {
  const storeData = container.get(StoreData);
  await whenLineIsFree();
  const isStateNew = isAccountUnchecked.in(storeData) || isAccountMissing.in(storeData);
  await heedAccountState(container.get(ZmyAccount).checkClientZmyState(storeData.ownNumber), !isStateNew);
}

export async function refuseClosedAccount(): Promise<void> {
  takeWantedPage();
  await logoutQuietly();
  await openWelcome();
  await showErrorDialog(translate('LOGINPAGE.NOT_AUTHORIZED'));
}
