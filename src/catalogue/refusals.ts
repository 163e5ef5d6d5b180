/*
 * Holds what a customer is told when a service won't open: that it is unavailable, that it isn't
 * for their class, or that it needs a newer app.
 */
import { translate } from '../core/translations/translate';
import { askToConfirm } from '../widgets/dialogs/askToConfirm';
import { showUnavailable } from '../widgets/dialogs/showUnavailable';
import { goToStore } from './update/goToStore';

export const sayUnavailable = showUnavailable;

export async function sayNotForClass(): Promise<void> {
  await showUnavailable(translate('SERVICE_TEMPORARY_UNAVAILABLE_FOR_CLAZZ'));
}

/**
 * Resolves the same way after a yes and a no, so a caller can't learn which it was.
 */
export async function offerUpdate(): Promise<void> {
  const wantsUpdate = await askToConfirm(translate('UPGRADE_NEED_TO_USE_SERVICE'), {
    image: 'assets/v1/svg/corvane-update.svg',
    okLabel: translate('UPDATE'),
    cancelLabel: translate('CANCEL'),
  });
  if (wantsUpdate) await goToStore();
}
