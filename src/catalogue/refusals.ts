import { translate } from '../core/translations/translate';
import { showAppDialog } from '../widgets/dialogs/showAppDialog';
import { showChoiceDialog } from '../widgets/dialogs/showChoiceDialog';
import { goToStore } from './update/goToStore';

/** `reason` is the operator's own text. */
export async function sayUnavailable(reason = ''): Promise<void> {
  await explain(reason || translate('SERVICE_TEMPORARY_UNAVAILABLE'));
}

export async function sayNotForClass(): Promise<void> {
  await explain(translate('SERVICE_TEMPORARY_UNAVAILABLE_FOR_CLAZZ'));
}

export async function offerUpdate(): Promise<void> {
  const wantsUpdate = await showAppDialog(translate('UPGRADE_NEED_TO_USE_SERVICE'), {
    image: 'assets/v1/svg/corvane-update.svg',
    okLabel: translate('UPDATE'),
    cancelLabel: translate('CANCEL'),
    showReceiptHint: false,
  });
  if (wantsUpdate) await goToStore();
}

async function explain(message: string): Promise<void> {
  await showChoiceDialog({
    title: translate('UNAVAILABLE'),
    message,
    actions: [{ label: translate('OK') }],
  });
}
