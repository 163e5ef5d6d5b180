import { configValue } from '../../backend/configValue';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { isMainClass } from '../../session/isMainClass';
import { logout } from '../../session/logout';
import { askToConfirm } from '../../widgets/dialogs/askToConfirm';
import { showAppBottomSheet } from '../../widgets/sheets/showAppBottomSheet';
import { OLDER_REGISTRATION, openOverHome, openSelfRegistration } from './openSelfRegistration';

/**
 * Invites somebody who signs in without a money account to open one. True when that has led to another page; false
 * lets the sign-in go on.
 */
export function offerMoneyAccount(whom: 'customer' | 'stranger'): Promise<boolean> {
  const storeData = container.get(StoreData);
  return whom === 'customer' ? inviteCustomer(storeData) : inviteStranger(storeData);
}

async function inviteCustomer(storeData: StoreData): Promise<boolean> {
  const wantsAccount = await showAppBottomSheet(
    <>
      <h2>{translate('SELF_SUBSCRIPTION.CREATE_NEW_ACCOUNT_RESUME_TITLE')}</h2>
      <p>{translate('SELF_SUBSCRIPTION.CREATE_NEW_ACCOUNT_RESUME_MESSAGE')}</p>
    </>,
    { cancelLabel: translate('NO'), isDismissible: false, draggable: false },
  );
  if (wantsAccount) return openSelfRegistration(openOverHome);
  const mayGoOn = isMainClass(storeData) && configValue('GO_TO_HOME_FOR_OTT_HASNOTZMY', 'boolean', true);
  if (mayGoOn) return false;
  await logout();
  return true;
}

/** The same for a number that the money platform has never heard of. */
async function inviteStranger(storeData: StoreData): Promise<boolean> {
  const wantsAccount = await askToConfirm(translate('ZMY_DONT_HAVE_ACCOUNT'), {
    okLabel: translate('SUBSCRIBE_ZMY'),
    cancelLabel: translate('NO_THANKS'),
    buttons: isMainClass(storeData) ? 'both' : 'continue',
  });
  if (wantsAccount) await openOverHome(OLDER_REGISTRATION);
  return wantsAccount;
}
