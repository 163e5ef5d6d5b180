import { type DeviceVault, isSealed } from '../platform/DeviceVault';
import type { JsonStore } from '../platform/JsonStore';

const SECURE_KEY = '__zmx__secure_key';

/** Holds exactly one secret, encrypted on the device. */
export class SecureStore {
  #listeners = new Set<(value: string | null) => void>();

  constructor(
    private readonly store: JsonStore,
    private readonly vault: DeviceVault,
  ) {}

  /** Without the device's encryption nothing may be kept. */
  get isAvailable(): boolean {
    return this.vault.isAvailable;
  }

  async writeSecureValue(value: string): Promise<void> {
    const sealed = await this.vault.seal(value);
    await this.store.update(SECURE_KEY, () => sealed);
    this.#tell(value);
  }

  async readSecureValue(): Promise<string | null> {
    const stored = await this.store.read(SECURE_KEY);
    return isSealed(stored) ? this.vault.unseal(stored) : null;
  }

  async deleteSecureValue(): Promise<void> {
    await this.store.remove(SECURE_KEY);
    this.#tell(null);
  }

  /** Returns what ends the listening. */
  onSecureValue(listener: (value: string | null) => void): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  #tell(value: string | null): void {
    for (const listener of this.#listeners) listener(value);
  }
}
