import { reasonOf } from '../../../backend/reasonOf';
import { debugLog } from '../../../core/debugLog';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { whileAsking } from '../../../widgets/wait/whileAsking';

/** Waits for what the back end knows of a line at home. Nothing when it knows none: the customer has been told. */
export async function lookUp<T>(ask: () => Promise<T>): Promise<T | undefined> {
  try {
    return await whileAsking(ask);
  } catch (error) {
    debugLog('A line at home could not be looked up', error);
    showErrorToast(reasonOf(error, 'ERROR', 'SUIVI_CONSO_PAGE.LOOKUP_FAILED'));
    return undefined;
  }
}
