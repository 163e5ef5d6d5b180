/*
 * Hands the stored PIN to a callback once the device has recognised its owner. `start()` runs
 * first: it raises `isOffered` only if biometrics are enabled and the device supports them, then
 * makes a first attempt at once. `unlock()` can be called again for another try.
 */
import { signal } from '@preact/signals';
import { container } from '../core/Container';
import { debugLog } from '../core/debugLog';
import { StoreData } from '../core/StoreData';
import { Biometrics } from '../platform/Biometrics';
import { detectBiometricKind } from './biometry';
import { whenKeptPinIsAnswered } from './keptPin';
import { readSecurePin } from './rememberedPin';

/** Gives the kept PIN once the device has recognised its owner. */
export class BiometricUnlock {
  readonly isOffered = signal(false);

  constructor(private readonly submitPin: (pin: string) => void) {}

  async start(): Promise<void> {
    if (!container.get(StoreData).biometryEnabled.value || !(await detectBiometricKind())) return;
    this.isOffered.value = true;
    await this.unlock();
  }

  /** Whatever goes wrong here, the customer can still type the PIN. */
  async unlock(): Promise<void> {
    try {
      const owner = await container.get(Biometrics).recognise();
      // Without an owner the offer stays up, so a further attempt remains possible.
      if (!owner) return;
      await whenKeptPinIsAnswered();
      const pin = await readSecurePin(owner.key);
      // Finding no PIN withdraws the offer; an error leaves it standing.
      if (pin) this.submitPin(pin);
      else this.isOffered.value = false;
    } catch (error) {
      debugLog('The biometric unlock failed', error);
    }
  }
}
