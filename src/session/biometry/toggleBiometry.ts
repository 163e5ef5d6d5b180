/*
 * Turns biometrics off if they are on, and otherwise sets them up. Switching off asks for nothing
 * here, while switching on takes the device's check and then a PIN that the back end accepts. A
 * failure in either direction ends in one error toast.
 */
import { reasonOf } from '../../backend/reasonOf';
import { container } from '../../core/Container';
import { isBiometryOn } from '../../core/customer';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { askVerifiedPin } from '../pin/askVerifiedPin';
import { PinKeeper } from '../pin/PinKeeper';
import { authenticateWithBiometrics } from './biometry';

/** The switch by which the customer lets the device's biometrics stand in for the PIN, or no longer. */
export async function toggleBiometry(): Promise<void> {
  try {
    if (isBiometryOn.in(container.get(StoreData))) await container.get(PinKeeper).switchFingerprintOff();
    else await proveAndSwitchOn();
  } catch (error) {
    const reason = reasonOf(error, 'LOGINPAGE', 'ERROR_WITH_EMOJI');
    showErrorToast(translate('LOGINPAGE.BIOMETRY_ERROR', { params: { reason } }));
  }
}

async function proveAndSwitchOn(): Promise<void> {
  // Failing the device's check ends quietly, without a toast and before any PIN is asked for.
  if (!(await authenticateWithBiometrics())) return;
  const pin = await askVerifiedPin(container.get(StoreData).ownNumber, {
    purpose: translate('PIN_PAD.USE_BIOMETRY'),
  });
  // Null means that the customer gave up on the PIN, so nothing is handed to `PinKeeper`.
  if (pin !== null) await container.get(PinKeeper).switchFingerprintOn(pin);
}
