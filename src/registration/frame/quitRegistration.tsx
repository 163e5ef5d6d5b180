import { goHome } from '../../core/navigation/navigation';
import type { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { isMainClass } from '../../session/isMainClass';
import { showAppBottomSheet } from '../../widgets/sheets/showAppBottomSheet';

/** Somebody from another network came for this form only. */
export function isAskedToQuit(storeData: StoreData): boolean {
  return !isMainClass(storeData);
}

/** `question` is a key. */
export async function quitRegistration(storeData: StoreData, question: string): Promise<void> {
  const mayLeave =
    !isAskedToQuit(storeData) ||
    (await showAppBottomSheet(<p>{translate(question)}</p>, {
      okLabel: translate('SELF_SUBSCRIPTION.YES'),
      cancelLabel: translate('SELF_SUBSCRIPTION.NO'),
    }));
  if (mayLeave) await goHome();
}
