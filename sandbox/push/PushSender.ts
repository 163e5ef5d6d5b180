import { createCipheriv, createECDH, createPrivateKey, hkdfSync, randomBytes, sign } from 'node:crypto';

/** How a browser can be reached while the app is closed there, as it says itself. */
export interface PushAddress {
  endpoint: string;
  keys: { p256dh: string; auth: string };
}

const DAY_S = 24 * 60 * 60;
const RECORD_SIZE = 4096;
const CONTACT = 'mailto:push@corvane.example';
/** The demo's own. Another one can be given, for an app whose settings name the key that belongs to it. */
const { PUSH_PRIVATE_KEY = '4W3mL5SWbouBBi-96z4jiMcaVOLA70oD39M935Qv33Q' } = process.env;

/** The operator's pair of keys: browsers take messages only from whoever has the private one. */
export class PushSender {
  readonly #keys = createECDH('prime256v1');

  /** `privateKey` in base64url; without one a new pair is made, and phones have to subscribe anew. */
  constructor(privateKey?: string) {
    if (privateKey) this.#keys.setPrivateKey(privateKey, 'base64url');
    else this.#keys.generateKeys();
  }

  /** What the app's settings hold. */
  get publicKey(): string {
    return this.#keys.getPublicKey('base64url');
  }

  /** Hands a message to the browser's own push server. False when that browser no longer wants any. */
  async send({ endpoint, keys }: PushAddress, message: object, lifetimeS = DAY_S): Promise<boolean> {
    const answer = await fetch(endpoint, {
      method: 'POST',
      headers: {
        authorization: `vapid t=${this.#passFor(new URL(endpoint).origin)}, k=${this.publicKey}`,
        'content-encoding': 'aes128gcm',
        'content-type': 'application/octet-stream',
        ttl: String(lifetimeS),
        // Else a phone that sleeps hears of it when it next wakes up.
        urgency: 'high',
      },
      body: encrypt(JSON.stringify(message), keys),
      signal: AbortSignal.timeout(20_000),
    });
    if (answer.status === 404 || answer.status === 410) return false;
    if (!answer.ok) throw new Error(`${answer.status} ${await answer.text()}`);
    return true;
  }

  #passFor(audience: string): string {
    const expires = Math.floor(Date.now() / 1000) + DAY_S / 2;
    const claims = [
      { typ: 'JWT', alg: 'ES256' },
      { aud: audience, exp: expires, sub: CONTACT },
    ].map((part) => Buffer.from(JSON.stringify(part)).toString('base64url'));
    const signature = sign('sha256', Buffer.from(claims.join('.')), {
      key: this.#signingKey(),
      dsaEncoding: 'ieee-p1363',
    });
    return [...claims, signature.toString('base64url')].join('.');
  }

  #signingKey() {
    const open = this.#keys.getPublicKey();
    const secret = this.#keys.getPrivateKey();
    // One in 256 begins with a zero, which is left out there and needed here.
    const whole = Buffer.concat([Buffer.alloc(32 - secret.length), secret]);
    const [x, y, d] = [open.subarray(1, 33), open.subarray(33), whole].map((it) => it.toString('base64url'));
    return createPrivateKey({ format: 'jwk', key: { kty: 'EC', crv: 'P-256', x, y, d } });
  }
}

/** Reaches phones on which the app is closed. */
export const pushSender = new PushSender(PUSH_PRIVATE_KEY);

/** For that browser's eyes only (RFC 8291): its maker, who carries it, reads nothing. */
function encrypt(text: string, { p256dh, auth }: PushAddress['keys']): Buffer<ArrayBuffer> {
  const receiver = Buffer.from(p256dh, 'base64url');
  const own = createECDH('prime256v1');
  const sender = own.generateKeys();
  const shared = own.computeSecret(receiver);
  const salt = randomBytes(16);
  const about = Buffer.concat([Buffer.from('WebPush: info\0'), receiver, sender]);
  const secret = derive(shared, Buffer.from(auth, 'base64url'), about, 32);
  const key = derive(secret, salt, 'Content-Encoding: aes128gcm\0', 16);
  const nonce = derive(secret, salt, 'Content-Encoding: nonce\0', 12);
  const cipher = createCipheriv('aes-128-gcm', key, nonce);
  // The last byte says that nothing follows.
  const sealed = Buffer.concat([cipher.update(`${text}\x02`), cipher.final(), cipher.getAuthTag()]);
  const size = Buffer.alloc(4);
  size.writeUInt32BE(RECORD_SIZE);
  return Buffer.concat([salt, size, Buffer.from([sender.length]), sender, sealed]);
}

function derive(from: Buffer, salt: Buffer, about: string | Buffer, length: number): Buffer {
  return Buffer.from(hkdfSync('sha256', from, salt, about, length));
}
