import { onDatabaseClosed, openRows, requestResult, transactionEnd } from './database';

const KEY_NAME = 'device-key';
const ALGORITHM = { name: 'AES-GCM', length: 256 } as const;

/** A text that only this browser on this device can read again. */
export interface Sealed {
  sealed: true;
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
}

/** Encrypts with a key that the browser keeps and never hands out, not even to this app. */
export class DeviceVault {
  #key: Promise<CryptoKey> | undefined;

  constructor() {
    // What is sealed with a key that is no longer stored can't be read at the next start.
    onDatabaseClosed(() => {
      this.#key = undefined;
    });
  }

  /** Browsers offer encryption to pages from a secure address only. */
  get isAvailable(): boolean {
    return globalThis.crypto?.subtle !== undefined;
  }

  async seal(text: string): Promise<Sealed> {
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const data = await crypto.subtle.encrypt(
      { name: ALGORITHM.name, iv },
      await this.#deviceKey(),
      new TextEncoder().encode(text),
    );
    return { sealed: true, iv, data };
  }

  async unseal({ iv, data }: Sealed): Promise<string> {
    const bytes = await crypto.subtle.decrypt({ name: ALGORITHM.name, iv }, await this.#deviceKey(), data);
    return new TextDecoder().decode(bytes);
  }

  #deviceKey(): Promise<CryptoKey> {
    this.#key ??= this.#loadOrMakeKey().catch((error) => {
      this.#key = undefined;
      throw error;
    });
    return this.#key;
  }

  async #loadOrMakeKey(): Promise<CryptoKey> {
    const made = await crypto.subtle.generateKey(ALGORITHM, false, ['encrypt', 'decrypt']);
    const rows = await openRows('keys', 'readwrite');
    const stored: CryptoKey | undefined = await requestResult(rows.get(KEY_NAME));
    if (!stored) rows.put(made, KEY_NAME);
    await transactionEnd(rows.transaction);
    return stored ?? made;
  }
}

export function isSealed(value: unknown): value is Sealed {
  return typeof value === 'object' && value !== null && (value as Sealed).sealed === true;
}
