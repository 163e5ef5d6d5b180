import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { PinKeeper } from './PinKeeper';

/** What the next pad says after the kept PIN was refused, once: the customer has typed nothing wrong. */
export function takePinNews(): string | undefined {
  return container.get(PinKeeper).takeNews() ? translate('PIN_CHANGED') : undefined;
}
