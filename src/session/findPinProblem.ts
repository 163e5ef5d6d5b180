import { isOpenEnd } from '../backend/ApiError';
import { reasonOf } from '../backend/reasonOf';
import { debugLog } from '../core/debugLog';
import { translate } from '../core/translations/translate';
import { whileWaiting } from '../widgets/wait/showPleaseWait';
import { checkPin } from './checkPin';

/** What stands against a PIN, as a text for the customer; null when the back end accepts it. */
export async function findPinProblem(msisdn: string, pin: string): Promise<string | null> {
  try {
    await whileWaiting(() => checkPin(msisdn, pin));
    return null;
  } catch (error) {
    debugLog('The PIN was not accepted', error);
    // Without an answer nobody has said that the PIN is wrong.
    if (isOpenEnd(error)) return error.message;
    return `${translate('LOGINPAGE.INCORRECT_PIN')} ${reasonOf(error, 'LOGINPAGE', 'LOGINPAGE.INVALID_PIN')}`;
  }
}
