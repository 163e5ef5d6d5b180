/*
 * Leads the customer from the offer of biometrics to a PIN kept behind them. The steps run in a
 * fixed order: find out what the device can do, ask whether it is wanted, let the device check its
 * owner, then obtain a PIN and give it to `PinKeeper`. The first step that yields nothing ends the
 * chain, and the setting is then stored as off.
 */
import { container } from '../../core/Container';
import { isBiometryOn } from '../../core/customer';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import type { BiometricKind } from '../../platform/Biometrics';
import { showChoiceDialog } from '../../widgets/dialogs/showChoiceDialog';
import { askVerifiedPin } from '../pin/askVerifiedPin';
import { PinKeeper } from '../pin/PinKeeper';
import { biometryName } from '../pin/pinFacts';
import { authenticateWithBiometrics, detectBiometricKind } from './biometry';

/** Offers to let the device's biometrics stand in for the PIN: for one that the back end has just accepted, if there is any. */
export async function askForBiometryUsage(acceptedPin?: string): Promise<void> {
  const storeData = container.get(StoreData);
  const kind = await detectBiometricKind();
  const label = kind && translate(LABELS[kind]);
  // The name is kept before the question is put, so it is stored even when the customer declines.
  if (label) await storeData.keepForCustomer(biometryName.as(label));
  const isOn = label !== null && (await offerBiometrics(label)) && (await keepProvenPin(acceptedPin));
  // Reached with false when the device has no biometrics, the customer says no, the owner check
  // fails or no PIN is given.
  if (!isOn) await storeData.keepForCustomer(isBiometryOn.as(false));
}

const LABELS: Record<BiometricKind, string> = {
  finger: 'LOGINPAGE.FINGER',
  face: 'LOGINPAGE.FACEID',
  biometric: 'LOGINPAGE.FINGER_OR_FACE',
};

async function offerBiometrics(label: string): Promise<boolean> {
  // Only the yes button changes this, so closing the dialog in any other way counts as a no.
  let isWanted = false;
  await showChoiceDialog({
    title: translate('LOGINPAGE.USE_BIOMETRY_TITLE'),
    message: translate('LOGINPAGE.USE_BIOMETRY').replace(/\$\{TYPE\}/, () => label),
    actions: [
      { label: translate('LOGINPAGE.NO') },
      {
        label: translate('LOGINPAGE.YES'),
        onTap: () => {
          isWanted = true;
        },
      },
    ],
  });
  return isWanted;
}

/** True once the device knows its owner, and the back end the PIN. */
async function keepProvenPin(acceptedPin?: string): Promise<boolean> {
  if (!(await authenticateWithBiometrics())) return false;
  // A PIN passed in by the caller spares the customer from typing it again.
  const pin =
    acceptedPin ??
    (await askVerifiedPin(container.get(StoreData).ownNumber, {
      purpose: translate('PIN_PAD.USE_BIOMETRY'),
    }));
  if (pin !== null) await container.get(PinKeeper).switchFingerprintOn(pin);
  return pin !== null;
}
