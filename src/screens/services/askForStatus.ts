import { ApiClient } from '../../backend/ApiClient';
import { whenLineIsFree } from '../../backend/lineUse';
import { reasonOf } from '../../backend/reasonOf';
import { container } from '../../core/Container';
import { isPaymentUnderWay } from '../../core/paymentUnderWay';
import { checkInternet } from '../../platform/checkInternet';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { currentUser } from './currentUser';

const PATIENCE_MS = 8000;

let answeredFor: string | undefined;

/**
 * Looks once for each customer whether the back end knows them. Only a failure is news, and no network is none. Over a
 * payment it would read as if that had failed: the next look tells it.
 */
export async function askForStatus(): Promise<void> {
  const { msisdn } = currentUser();
  if (!msisdn || msisdn === answeredFor) return;
  answeredFor = msisdn;
  await whenLineIsFree();
  try {
    await container.get(ApiClient).getJson('/me', { timeoutMs: PATIENCE_MS });
  } catch (error) {
    answeredFor = undefined;
    const isNews = (await checkInternet()) && currentUser().msisdn === msisdn;
    if (isNews && !isPaymentUnderWay.peek()) showErrorToast(reasonOf(error, '', 'ERROR_WITH_EMOJI'));
  }
}
