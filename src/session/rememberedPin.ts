import { container } from '../core/Container';
import { debugLog } from '../core/debugLog';
import { SecureStore } from '../core/SecureStore';
import { StoreData } from '../core/StoreData';
import { attempt } from './attempt';

/** Keeps an accepted PIN: in memory for this run, and on the device while the fingerprint stands in for it. Never fails. */
export async function rememberPin(pin: string): Promise<void> {
  const storeData = container.get(StoreData);
  storeData.liveState.setLiveValue('pin', encodePin(pin));
  if (storeData.data.mustChangePin) await storeData.keepForCustomer({ mustChangePin: null });
  const secureStore = container.get(SecureStore);
  if (!storeData.biometryEnabled.peek()) return attempt(() => secureStore.deleteSecureValue());
  try {
    await secureStore.writeSecureValue(encodePin(pin));
  } catch (error) {
    debugLog('The device can no longer keep the PIN', error);
    // The one that it still has may be outdated, and would cost the customer a try.
    await attempt(switchBiometryOff);
  }
}

/** From now on the fingerprint stands in for this PIN. */
export async function switchBiometryOn(pin: string): Promise<void> {
  const storeData = container.get(StoreData);
  await container.get(SecureStore).writeSecureValue(encodePin(pin));
  storeData.liveState.setLiveValue('pin', encodePin(pin));
  await storeData.keepForCustomer({ biometryEnabled: true });
}

export function readRememberedPin(): string | null {
  return decodePin(container.get(StoreData).liveState.getLiveValue('pin'));
}

/** The same, for a call that is about to carry it. */
export function takeRememberedPin(): string | null {
  const pin = readRememberedPin();
  if (pin !== null) notePinOrigin('kept');
  return pin;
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

/** Tells whether the PIN that is about to be sent was typed for this or kept from earlier, in memory or on the device. */
export function notePinOrigin(origin: 'typed' | 'kept'): void {
  container.get(StoreData).liveState.putLiveValue('pinOrigin', origin);
}

/**
 * After the back end has refused a PIN. A kept one is outdated: the fingerprint would send it again each time, until the
 * account is blocked.
 */
export function forgetRefusedPin(): Promise<void> {
  const origin = container.get(StoreData).liveState.getLiveValue('pinOrigin');
  return forgetPin({ alsoSecure: origin === 'kept' });
}

/** The PIN that waits behind the fingerprint. */
export async function readSecurePin(ownerKey: CryptoKey | undefined): Promise<string | null> {
  return decodePin(await container.get(SecureStore).readSecureValue(ownerKey));
}

function encodePin(pin: string): string {
  return btoa(String.fromCharCode(...new TextEncoder().encode(pin)));
}

function decodePin(stored: unknown): string | null {
  if (typeof stored !== 'string' || stored === '') return null;
  return new TextDecoder().decode(Uint8Array.from(atob(stored), (letter) => letter.charCodeAt(0)));
}
