import { translate } from '../../core/translations/translate';
import { showPinPadSheet } from './PinPadSheet';
import { takePinNews } from './takePinNews';

export interface AskPinOptions {
  title?: string;
  /** What it is asked for, such as "100 P › 71 00 00 02". */
  purpose?: string;
  /** Why it is asked again. The pad then waits for typing: the device would give the same PIN once more. */
  message?: string;
  /** For what somebody who only gets into the phone may not see. */
  hideBiometrics?: boolean;
}

/** Asks for the secret code, and gives it as typed; null when the customer cancels. */
export function askPin(options: AskPinOptions = {}): Promise<string | null> {
  const { title, purpose, hideBiometrics = false } = options;
  const message = takePinNews() ?? options.message;
  return showPinPadSheet({
    title: title || translate('SAISIR_PIN'),
    purpose,
    message,
    allowBiometrics: !hideBiometrics && !message,
  });
}
