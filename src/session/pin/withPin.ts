import { isWrongPin } from '../../backend/isWrongPin';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { offerBiometryAgain } from '../biometry/offerBiometryAgain';
import { askPin } from './askPin';
import { notForLong, PinKeeper } from './PinKeeper';

/**
 * Opens what needs the PIN: with the one that is known, else with the one that the customer types for this purpose.
 * After a wrong one the pad opens again, with a warning. Nothing when the customer gives up. What is typed for one opens
 * the next, too.
 */
export function withPin<T>(purpose: string, open: (pin: string) => Promise<T>): Promise<T | undefined> {
  const keeper = container.get(PinKeeper);
  return keeper.askInTurn(async (letNextGo) => {
    const openSoon = notForLong(open, letNextGo);
    const known = await keeper.open(openSoon);
    return known ? known.opened : openTyped(purpose, openSoon);
  });
}

async function openTyped<T>(
  purpose: string,
  open: (pin: string) => Promise<T>,
  message?: string,
): Promise<T | undefined> {
  const pin = await askPin({ purpose, message });
  if (!pin) return undefined;
  try {
    const opened = await open(pin);
    void offerBiometryAgain(pin);
    return opened;
  } catch (error) {
    if (!isWrongPin(error)) throw error;
    return openTyped(purpose, open, translate('WRONG_PIN'));
  }
}
