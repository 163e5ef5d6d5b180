import { translate } from '../../../core/translations/translate';
import { showPinPadSheet } from '../../../session/pin/PinPadSheet';

/**
 * Airtime has a PIN of its own, from one digit to five. A `warning` speaks of the account's, which stays open whatever is
 * typed here. Null when the customer gives up.
 */
export function askLinePin(purpose: string, warning?: string): Promise<string | null> {
  const title = translate('TRANSFERT_PAGE.ENTER_TELCO_PIN');
  return showPinPadSheet({
    title,
    purpose,
    message: warning && translate('TRANSFERT_PAGE.WRONG_TELCO_PIN'),
    length: -1,
    minLength: 1,
    maxLength: 5,
    allowBiometrics: false,
  });
}
