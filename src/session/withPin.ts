import { translate } from '../core/translations/translate';
import { askPin } from './askPin';
import { isWrongPin } from './isWrongPin';
import { takeRememberedPin } from './rememberedPin';

/**
 * Opens what needs the PIN: with the one that is known, else with the one that the customer types. After a wrong one the
 * pad opens again, with a warning. Nothing when the customer gives up.
 */
export async function withPin<T>(open: (pin: string) => Promise<T>): Promise<T | undefined> {
  let pin = takeRememberedPin() ?? (await askPin());
  while (pin) {
    try {
      return await open(pin);
    } catch (error) {
      if (!isWrongPin(error)) throw error;
      pin = await askPin({ message: translate('WRONG_PIN') });
    }
  }
  return undefined;
}
