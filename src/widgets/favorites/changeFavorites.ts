import { reasonOf } from '../../backend/reasonOf';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { showErrorToast } from '../toasts/showErrorToast';
import { showSuccessToast } from '../toasts/showSuccessToast';
import { whileWaiting } from '../wait/showPleaseWait';

/** Changes something about the customer's favourites, and says what became of it. Answers whether it was done. */
export async function changeFavorites(
  change: () => Promise<unknown>,
  texts: { done?: string; failed: string },
): Promise<boolean> {
  try {
    await whileWaiting(change);
    if (texts.done) showSuccessToast(translate(texts.done));
    return true;
  } catch (error) {
    debugLog('The favourites stay as they were', error);
    showErrorToast(reasonOf(error, 'FO', texts.failed));
    return false;
  }
}
