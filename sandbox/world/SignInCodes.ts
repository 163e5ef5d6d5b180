import { randomBytes, randomInt } from 'node:crypto';
import { Refusal } from './Refusal';

interface Code {
  value: string;
  expires: number;
  wrongTries: number;
}

interface LoginLink {
  msisdn: string;
  expires: number;
  /** The phone that has asked for it; any, where none has. */
  deviceId?: string;
}

const MINUTE = 60_000;
export const CODE_LIFETIME = 5 * MINUTE;
const LINK_LIFETIME = 24 * 60 * MINUTE;
const WRONG_CODES_ALLOWED = 5;

/** The codes and links in text messages, which prove whose number it is. */
export class SignInCodes {
  readonly #codes = new Map<string, Code>();
  readonly #links = new Map<string, LoginLink>();

  constructor(
    private readonly now: () => number,
    private readonly sendText: (msisdn: string, code: string, link: string) => void,
  ) {}

  clear(): void {
    this.#codes.clear();
    this.#links.clear();
  }

  send(msisdn: string, deviceId?: string): void {
    this.sendText(msisdn, this.newCode(msisdn), this.loginLink(msisdn, deviceId));
  }

  /** What the customer would read in the last text message. */
  of(msisdn: string): string {
    return this.#codes.get(msisdn)?.value ?? '';
  }

  newCode(msisdn: string): string {
    const value = String(randomInt(1000, 10_000));
    this.#codes.set(msisdn, { value, expires: this.now() + CODE_LIFETIME, wrongTries: 0 });
    return value;
  }

  /** A page address that signs the customer in without a code: once, and only on the phone that has asked for it. */
  loginLink(msisdn: string, deviceId?: string): string {
    const token = randomBytes(24).toString('base64url');
    this.#links.set(token, { msisdn, expires: this.now() + LINK_LIFETIME, deviceId });
    return `/login?token=${token}`;
  }

  /** Answers whose it is. */
  takeLink(token: string, deviceId: string): string {
    const link = this.#links.get(token);
    if (!link || link.expires < this.now()) throw EXPIRED_LINK;
    if (link.deviceId && link.deviceId !== deviceId) throw OTHER_PHONE;
    this.#links.delete(token);
    return link.msisdn;
  }

  /** A code proves once whose number it is. After a few wrong ones it takes another: four digits are soon guessed. */
  take(msisdn: string, code: string): void {
    const sent = this.#codes.get(msisdn);
    const isRight = sent?.value === code && sent.expires >= this.now();
    if (sent && !isRight) sent.wrongTries += 1;
    if (isRight || sent?.wrongTries === WRONG_CODES_ALLOWED) this.#codes.delete(msisdn);
    if (!isRight) throw WRONG_CODE;
  }
}

const EXPIRED_LINK = new Refusal('EXPIRED_LINK', {
  fr: 'Ce lien n’est plus valable. Demandez un nouveau code.',
  en: 'This link is no longer valid. Please ask for a new code.',
});
const OTHER_PHONE = new Refusal('OTHER_PHONE', {
  fr: 'Ce lien ne marche que sur le téléphone qui l’a demandé. Ici, demandez un code.',
  en: 'This link only works on the phone that asked for it. Here, please ask for a code.',
});
const WRONG_CODE = new Refusal('CODE_NOT_MATCH', {
  fr: 'Ce code est faux ou expiré.',
  en: 'This code is wrong or expired.',
});
