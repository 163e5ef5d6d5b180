import { BrowserJsonStore } from '../platform/BrowserJsonStore';
import { DeviceVault, isSealed, type Sealed } from '../platform/DeviceVault';
import type { JsonStore } from '../platform/JsonStore';
import { type LockedText, lockText, makeOwnerLock, type OwnerLock, unlockText } from '../platform/ownerLock';
import type { Container } from './Container';
import { writtenInTime } from './writtenInTime';

const SECURE_KEY = '__zmx__secure_key';

interface LockedSecret {
  lock: OwnerLock;
  text?: LockedText;
}

/**
 * Holds exactly one secret, encrypted on the device. Where the device gives its owner a key, nobody else can read the
 * secret, not even this app.
 */
export class SecureStore {
  static make(it: Container): SecureStore {
    return new SecureStore(it.get(BrowserJsonStore), it.get(DeviceVault));
  }

  #listeners = new Set<(value: string | null) => void>();

  constructor(
    private readonly store: JsonStore,
    private readonly vault: DeviceVault,
  ) {}

  /** Without the device's encryption nothing may be kept. */
  get isAvailable(): boolean {
    return this.vault.isAvailable;
  }

  /** Starts anew, empty. Without a key the device's own encryption has to do. */
  async lockFor(ownerKey: CryptoKey | undefined): Promise<void> {
    await this.deleteSecureValue();
    if (!ownerKey) return;
    const lock = await makeOwnerLock(ownerKey);
    await this.store.update(SECURE_KEY, () => ({ lock }));
  }

  writeSecureValue(value: string): Promise<void> {
    return writtenInTime(this.#write(value));
  }

  /** Null where there is none, and without the owner's key for one that is locked with it. */
  async readSecureValue(ownerKey?: CryptoKey): Promise<string | null> {
    const stored = await this.#read();
    if (isSealed(stored)) return this.vault.unseal(stored);
    if (!stored?.text || !ownerKey) return null;
    return unlockText(stored.lock, ownerKey, stored.text);
  }

  deleteSecureValue(): Promise<void> {
    return writtenInTime(this.store.remove(SECURE_KEY).then(() => this.#tell(null)));
  }

  /** Returns what ends the listening. */
  onSecureValue(listener: (value: string | null) => void): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  async #write(value: string): Promise<void> {
    const stored = await this.#read();
    const secret = isLocked(stored)
      ? { lock: stored.lock, text: await lockText(stored.lock, value) }
      : await this.vault.seal(value);
    await this.store.update(SECURE_KEY, () => secret);
    this.#tell(value);
  }

  async #read(): Promise<Sealed | LockedSecret | undefined> {
    return (await this.store.read(SECURE_KEY)) as Sealed | LockedSecret | undefined;
  }

  #tell(value: string | null): void {
    for (const listener of this.#listeners) listener(value);
  }
}

function isLocked(secret: Sealed | LockedSecret | undefined): secret is LockedSecret {
  return secret !== undefined && !isSealed(secret);
}
