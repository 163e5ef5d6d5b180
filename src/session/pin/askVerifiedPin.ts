import { isOpenEnd } from '../../backend/ApiError';
import { isToldByApp } from '../../backend/isToldByApp';
import { isWrongPin } from '../../backend/isWrongPin';
import { reasonOf } from '../../backend/reasonOf';
import { isUserBlocked } from '../../backend/userBlock';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import { type AskPinOptions, askPin } from './askPin';
import { checkPin } from './checkPin';

interface ProofOptions extends AskPinOptions {
  purpose: string;
}

/**
 * Asks until the back end accepts the PIN, and gives it as typed; null when the customer gives up, or when it can't be
 * checked: then nobody has said that the PIN is wrong, and it isn't sent again unasked.
 */
export async function askVerifiedPin(msisdn: string, options: ProofOptions): Promise<string | null> {
  const pin = await askPin(options);
  if (pin === null) return null;
  try {
    await whileWaiting(() => checkPin(msisdn, pin));
    return pin;
  } catch (error) {
    debugLog('The PIN was not accepted', error);
    if (isToldByApp(error) || hasBeenTold(msisdn)) return null;
    if (!isWrongPin(error)) {
      const retry = isOpenEnd(error) ? ({ buttons: 'both', okLabel: translate('TRY_AGAIN') } as const) : {};
      const reason = reasonOf(error, 'SETTINGS.PIN_ERROR', 'SETTINGS.CHECK_PIN_FAILED');
      const wantsRetry = await showErrorDialog(reason, retry);
      return wantsRetry ? askVerifiedPin(msisdn, options) : null;
    }
    return askVerifiedPin(msisdn, { ...options, message: translate('WRONG_PIN') });
  }
}

/** The answer may have ended the session or told that the account is blocked; the app has then gone elsewhere. */
function hasBeenTold(msisdn: string): boolean {
  const storeData = container.get(StoreData);
  return storeData.ownNumber !== msisdn || isUserBlocked(storeData);
}
