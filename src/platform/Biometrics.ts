import type { JsonStore } from './JsonStore';

/** A browser only tells that the device can recognise its owner, not by what: it answers "biometric". */
export type BiometricKind = 'face' | 'finger' | 'biometric';

const CREDENTIAL = 'biometric-credential';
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
  async enrol(owner: string): Promise<boolean> {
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
        },
      }),
    );
    if (!credential) return false;
    await this.store.update(CREDENTIAL, () => new Uint8Array(credential.rawId));
    return isOwner((credential.response as AuthenticatorAttestationResponse).getAuthenticatorData());
  }

  async recognise(): Promise<boolean> {
    const id = await this.store.read(CREDENTIAL);
    if (!(id instanceof Uint8Array)) return false;
    const credential = await answerOf(
      navigator.credentials.get({
        publicKey: {
          challenge: randomBytes(),
          allowCredentials: [
            { type: 'public-key', id: id as Uint8Array<ArrayBuffer>, transports: ['internal'] },
          ],
          userVerification: 'required',
          timeout: TIME_LIMIT_MS,
        },
      }),
    );
    return (
      credential !== null &&
      isOwner((credential.response as AuthenticatorAssertionResponse).authenticatorData)
    );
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

function isOwner(authenticatorData: ArrayBuffer): boolean {
  return ((new Uint8Array(authenticatorData)[FLAGS_BYTE] ?? 0) & OWNER_VERIFIED) !== 0;
}

function randomBytes(): Uint8Array<ArrayBuffer> {
  return crypto.getRandomValues(new Uint8Array(32));
}
