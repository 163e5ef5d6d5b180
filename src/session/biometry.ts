import { container } from '../core/Container';
import { debugLog } from '../core/debugLog';
import { SecureStore } from '../core/SecureStore';
import { StoreData } from '../core/StoreData';
import { type BiometricKind, Biometrics } from '../platform/Biometrics';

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

/** The check that switches biometrics on. */
export function authenticateWithBiometrics(): Promise<boolean> {
  const { msisdn } = container.get(StoreData).data;
  return container.get(Biometrics).enrol(String(msisdn ?? ''));
}
