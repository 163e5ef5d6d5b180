import { translate } from '../../core/translations/translate';
import { askToConfirm } from '../../widgets/dialogs/askToConfirm';

/** Tells a customer that there is no money account yet, and asks whether to open one. */
export function wantsMoneyAccount(): Promise<boolean> {
  return askToConfirm(translate('ZMY_DONT_HAVE_ACCOUNT'), {
    okLabel: translate('SUBSCRIBE_ZMY'),
    cancelLabel: translate('NO_THANKS'),
    isDismissible: false,
    draggable: false,
  });
}
