import { signal } from '@preact/signals';
import { container } from '../../core/Container';
import { isBiometryOn } from '../../core/customer';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';
import { Biometrics } from '../../platform/Biometrics';
import { PinKeeper } from '../pin/PinKeeper';
import { takePinNews } from '../pin/takePinNews';
import { detectBiometricKind } from './biometry';

/** Gives the kept PIN once the device has recognised its owner. */
export class BiometricUnlock {
  readonly isOffered = signal(false);
  /** The owner has been recognised, and the PIN is on its way. */
  readonly isWaiting = signal(false);
  /** Why there is none any longer. */
  readonly news = signal<string | undefined>(undefined);

  constructor(private readonly submitPin: (pin: string) => void) {}

  async start(): Promise<void> {
    if (!isBiometryOn.in(container.get(StoreData)) || !(await detectBiometricKind())) return;
    this.isOffered.value = true;
    await this.unlock();
  }

  /** Whatever goes wrong here, the customer can still type the PIN. */
  async unlock(): Promise<void> {
    try {
      const owner = await container.get(Biometrics).recognise();
      if (!owner) return;
      this.isWaiting.value = true;
      const pin = await container.get(PinKeeper).unlock(owner.key);
      if (pin) return this.submitPin(pin);
      this.isOffered.value = false;
      this.news.value = takePinNews();
    } catch (error) {
      debugLog('The biometric unlock failed', error);
    } finally {
      this.isWaiting.value = false;
    }
  }
}
