import { scrambleForSession } from '../backend/scrambler';
import { translate } from '../core/translations/translate';
import { showPinPadSheet } from './PinPadSheet';

interface AskPinOptions {
  title?: string;
  /** What it is asked for, such as "100 P → 71 00 00 02". */
  purpose?: string;
  message?: string;
  /** Off gives the digits as typed; on, the text that the back end takes. */
  scramble?: boolean;
  hideBiometrics?: boolean;
}

/** Asks for the secret code. Answers null when the customer cancels. */
export async function askPin(options: AskPinOptions = {}): Promise<string | null> {
  const { title, purpose, message, scramble = true, hideBiometrics = false } = options;
  const pin = await showPinPadSheet({
    title: title || translate('SAISIR_PIN'),
    purpose,
    message,
    allowBiometrics: !hideBiometrics,
  });
  return pin !== null && scramble ? scrambleForSession(pin) : pin;
}
