import { translate } from '../../core/translations/translate';
import { showAppBottomSheet } from '../../widgets/sheets/showAppBottomSheet';

/** Tells a customer that there is no money account yet, and asks whether to open one. */
export function wantsMoneyAccount(): Promise<boolean> {
  return showAppBottomSheet(<strong>{translate('ZMY_DONT_HAVE_ACCOUNT')}</strong>, {
    okLabel: translate('SUBSCRIBE_ZMY'),
    cancelLabel: translate('NO_THANKS'),
    mayGoBack: () => true,
  });
}
