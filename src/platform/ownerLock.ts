const PAIR = { name: 'ECDH', namedCurve: 'P-256' } as const;
const CIPHER = 'AES-GCM';

/**
 * A box with a slot: the app can put texts in at any time, and only the owner's key, which the device gives with the
 * fingerprint, takes one out.
 */
export interface OwnerLock {
  slot: CryptoKey;
  /** What opens the texts, locked with the owner's key. */
  opener: Encrypted;
}

export interface LockedText extends Encrypted {
  /** Each text has a key of its own; with the opener this half gives it. */
  half: CryptoKey;
}

interface Encrypted {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
}

export async function makeOwnerLock(ownerKey: CryptoKey): Promise<OwnerLock> {
  const { publicKey, privateKey } = await crypto.subtle.generateKey(PAIR, true, ['deriveKey']);
  const iv = randomIv();
  const data = await crypto.subtle.wrapKey('pkcs8', privateKey, ownerKey, { name: CIPHER, iv });
  return { slot: publicKey, opener: { iv, data } };
}

export async function lockText({ slot }: OwnerLock, text: string): Promise<LockedText> {
  const { publicKey, privateKey } = await crypto.subtle.generateKey(PAIR, false, ['deriveKey']);
  const key = await textKey(privateKey, slot);
  const iv = randomIv();
  const data = await crypto.subtle.encrypt({ name: CIPHER, iv }, key, new TextEncoder().encode(text));
  return { half: publicKey, iv, data };
}

/** Fails with any other key than the owner's. */
export async function unlockText(
  { opener }: OwnerLock,
  ownerKey: CryptoKey,
  { half, iv, data }: LockedText,
): Promise<string> {
  const algorithm = { name: CIPHER, iv: opener.iv };
  const privateKey = await crypto.subtle.unwrapKey('pkcs8', opener.data, ownerKey, algorithm, PAIR, false, [
    'deriveKey',
  ]);
  const key = await textKey(privateKey, half);
  return new TextDecoder().decode(await crypto.subtle.decrypt({ name: CIPHER, iv }, key, data));
}

function textKey(own: CryptoKey, other: CryptoKey): Promise<CryptoKey> {
  const cipher = { name: CIPHER, length: 256 };
  return crypto.subtle.deriveKey({ name: PAIR.name, public: other }, own, cipher, false, [
    'encrypt',
    'decrypt',
  ]);
}

function randomIv(): Uint8Array<ArrayBuffer> {
  return crypto.getRandomValues(new Uint8Array(12));
}
