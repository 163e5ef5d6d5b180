import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { SecureStore } from '../../core/SecureStore';
import { StoreData } from '../../core/StoreData';
import { type BiometricKind, Biometrics } from '../../platform/Biometrics';

/** How the device can recognise its owner; nothing where it can't, or where it could not keep a PIN encrypted. */
export async function detectBiometricKind(): Promise<BiometricKind | null> {
  if (!container.get(SecureStore).isAvailable) return null;
  try {
    return await container.get(Biometrics).detectKind();
  } catch (error) {
    debugLog('The biometric kind could not be read', error);
    return null;
  }
}

/** The check that switches biometrics on. From then on a kept PIN lies behind it. */
export async function authenticateWithBiometrics(): Promise<boolean> {
  const owner = await container.get(Biometrics).enrol(container.get(StoreData).ownNumber);
  if (owner) await container.get(SecureStore).lockFor(owner.key);
  return owner !== null;
}
