import { container } from '../core/Container';
import { debugLog } from '../core/debugLog';
import { SecureStore } from '../core/SecureStore';
import { StoreData } from '../core/StoreData';
import { translate } from '../core/translations/translate';
import { attempt } from './attempt';

/** Keeps an accepted PIN: in memory for this run, and on the device while the fingerprint stands in for it. Never fails. */
export async function rememberPin(pin: string): Promise<void> {
  const storeData = container.get(StoreData);
  storeData.liveState.setLiveValue('pin', encodePin(pin));
  doubtPin(false);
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
  takeBiometryLoss();
  await storeData.keepForCustomer({ biometryEnabled: true });
}

export function readRememberedPin(): string | null {
  return decodePin(container.get(StoreData).liveState.getLiveValue('pin'));
}

/** While a call that carries it hangs, nobody knows whether it still holds. */
export function doubtPin(isDoubted: boolean): void {
  container.get(StoreData).liveState.putLiveValue('isPinDoubted', isDoubted);
}

export function isPinDoubted(): boolean {
  return container.get(StoreData).liveState.getLiveValue('isPinDoubted') === true;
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

/** The PIN that the fingerprint has just given; null once the customer has typed one. */
export function noteUnlockedPin(pin: string | null): void {
  container.get(StoreData).liveState.putLiveValue('unlockedPin', pin);
}

/**
 * After the back end has refused a PIN; without one it is the last that the pad has given. One that the phone had kept
 * has changed since: the fingerprint would send it again each time, until the account is blocked.
 */
export async function forgetRefusedPin(refused?: string): Promise<void> {
  const { biometryEnabled, liveState } = container.get(StoreData);
  const unlocked = liveState.getLiveValue<string | null>('unlockedPin') ?? null;
  const pin = refused ?? unlocked;
  const hasChanged = pin !== null && [unlocked, readRememberedPin()].includes(pin);
  if (hasChanged) {
    liveState.putLiveValue('hasPinChanged', true);
    if (biometryEnabled.peek()) liveState.putLiveValue('isBiometryLost', true);
  }
  await forgetPin({ alsoSecure: hasChanged });
}

/** What the next pad says after that, once: the customer has typed nothing wrong. */
export function takePinNews(): string | undefined {
  const { liveState } = container.get(StoreData);
  if (!liveState.getLiveValue('hasPinChanged')) return undefined;
  liveState.putLiveValue('hasPinChanged', false);
  return translate('PIN_CHANGED');
}

/** Whether the fingerprint is off because the PIN has changed, and not because the customer wanted so. True once. */
export function takeBiometryLoss(): boolean {
  const { liveState } = container.get(StoreData);
  const isLost = liveState.getLiveValue('isBiometryLost') === true;
  liveState.putLiveValue('isBiometryLost', false);
  return isLost;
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
