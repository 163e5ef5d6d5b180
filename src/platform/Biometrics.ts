import type { JsonStore } from './JsonStore';

/** A browser only tells that the device can recognise its owner, not by what: it answers "biometric". */
export type BiometricKind = 'face' | 'finger' | 'biometric';

/** Whom the device has just recognised. */
export interface Owner {
  /** Always the same for the same credential. Not every browser derives one from the check. */
  key?: CryptoKey;
}

const CREDENTIAL = 'biometric-credential';
/** Names the key among all that the device could derive: another name would give another key. */
const KEY_NAME = new TextEncoder().encode('yondo: the PIN behind the fingerprint');
const KEY_REQUEST = { prf: { eval: { first: KEY_NAME } } };
const TIME_LIMIT_MS = 60_000;
const ES256 = -7;
const RS256 = -257;

/** Where the authenticator's answer says what it has checked, and the mark for "this is the owner". */
const FLAGS_BYTE = 32;
const OWNER_VERIFIED = 0x04;

/** The device's own check of its owner, by fingerprint, face or screen lock. */
export class Biometrics {
  constructor(private readonly store: JsonStore) {}

  async detectKind(): Promise<BiometricKind | null> {
    const canCheck = await globalThis.PublicKeyCredential?.isUserVerifyingPlatformAuthenticatorAvailable();
    return canCheck ? 'biometric' : null;
  }

  /**
   * Makes the device recognise its owner for this app, and from then on able to do so again. Always a new start:
   * a key that the owner has since removed from the device's settings could never be replaced otherwise.
   */
  async enrol(owner: string): Promise<Owner | null> {
    const credential = await answerOf(
      navigator.credentials.create({
        publicKey: {
          challenge: randomBytes(),
          rp: { name: 'Yondo' },
          user: { id: randomBytes(), name: owner, displayName: owner },
          pubKeyCredParams: [ES256, RS256].map((alg) => ({ type: 'public-key', alg })),
          authenticatorSelection: {
            authenticatorAttachment: 'platform',
            residentKey: 'discouraged',
            userVerification: 'required',
          },
          timeout: TIME_LIMIT_MS,
          extensions: KEY_REQUEST,
        },
      }),
    );
    if (!credential) return null;
    await this.store.update(CREDENTIAL, () => new Uint8Array(credential.rawId));
    const response = credential.response as AuthenticatorAttestationResponse;
    const recognised = await ownerOf(credential, response.getAuthenticatorData());
    // Most devices only promise a key at first, and give it with the next check.
    const isKeyPromised = credential.getClientExtensionResults().prf?.enabled === true;
    return recognised && !recognised.key && isKeyPromised ? this.recognise() : recognised;
  }

  async recognise(): Promise<Owner | null> {
    const id = await this.store.read(CREDENTIAL);
    if (!(id instanceof Uint8Array)) return null;
    const credential = await answerOf(
      navigator.credentials.get({
        publicKey: {
          challenge: randomBytes(),
          allowCredentials: [
            { type: 'public-key', id: id as Uint8Array<ArrayBuffer>, transports: ['internal'] },
          ],
          userVerification: 'required',
          timeout: TIME_LIMIT_MS,
          extensions: KEY_REQUEST,
        },
      }),
    );
    if (!credential) return null;
    return ownerOf(credential, (credential.response as AuthenticatorAssertionResponse).authenticatorData);
  }
}

/** The browser tells a cancelled and an unrecognised attempt apart from nothing else: both are "not allowed". */
async function answerOf(attempt: Promise<Credential | null>): Promise<PublicKeyCredential | null> {
  try {
    return (await attempt) as PublicKeyCredential | null;
  } catch (error) {
    if (error instanceof DOMException && error.name === 'NotAllowedError') return null;
    throw error;
  }
}

async function ownerOf(
  credential: PublicKeyCredential,
  authenticatorData: ArrayBuffer,
): Promise<Owner | null> {
  const flags = new Uint8Array(authenticatorData)[FLAGS_BYTE] ?? 0;
  if ((flags & OWNER_VERIFIED) === 0) return null;
  const secret = credential.getClientExtensionResults().prf?.results?.first;
  return secret ? { key: await ownerKeyFrom(secret) } : {};
}

export function ownerKeyFrom(secret: BufferSource): Promise<CryptoKey> {
  return crypto.subtle.importKey('raw', secret, 'AES-GCM', false, ['wrapKey', 'unwrapKey']);
}

function randomBytes(): Uint8Array<ArrayBuffer> {
  return crypto.getRandomValues(new Uint8Array(32));
}
