import { container } from '../core/Container';
import { SecureStore } from '../core/SecureStore';
import { StoreData } from '../core/StoreData';

/** Keeps an accepted PIN: in memory for this run, and encrypted on the device for the fingerprint. */
export async function rememberPin(pin: string): Promise<void> {
  const stored = encodePin(pin);
  container.get(StoreData).liveState.setLiveValue('pin', stored);
  const secureStore = container.get(SecureStore);
  if (secureStore.isAvailable) await secureStore.writeSecureValue(stored);
}

export function readRememberedPin(): string | null {
  return decodePin(container.get(StoreData).liveState.getLiveValue('pin'));
}

export async function forgetPin({ alsoSecure = true }: { alsoSecure?: boolean } = {}): Promise<void> {
  const storeData = container.get(StoreData);
  storeData.liveState.setLiveValue('pin', null);
  if (alsoSecure) await switchBiometryOff();
}

/** No PIN is kept on the device any longer. */
export async function switchBiometryOff(): Promise<void> {
  await container.get(StoreData).keepForCustomer({ biometryEnabled: false, bioType: '' });
  await container.get(SecureStore).deleteSecureValue();
}

/** Tells whether the PIN that is about to be sent was typed or came from the device. */
export function notePinOrigin(origin: 'typed' | 'biometrics'): void {
  container.get(StoreData).liveState.putLiveValue('pinOrigin', origin);
}

/**
 * After the back end has refused a PIN. One that the device gave is outdated: the pad would send it again each time,
 * until the account is blocked.
 */
export function forgetRefusedPin(): Promise<void> {
  const origin = container.get(StoreData).liveState.getLiveValue('pinOrigin');
  return forgetPin({ alsoSecure: origin === 'biometrics' });
}

/** The PIN that waits behind the fingerprint. */
export async function readSecurePin(): Promise<string | null> {
  return decodePin(await container.get(SecureStore).readSecureValue());
}

function encodePin(pin: string): string {
  return btoa(String.fromCharCode(...new TextEncoder().encode(pin)));
}

function decodePin(stored: unknown): string | null {
  if (typeof stored !== 'string' || stored === '') return null;
  return new TextDecoder().decode(Uint8Array.from(atob(stored), (letter) => letter.charCodeAt(0)));
}
