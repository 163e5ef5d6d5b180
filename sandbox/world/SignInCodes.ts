import { randomBytes } from 'node:crypto';
import { OneTimeCodes } from './OneTimeCodes';
import { Refusal } from './Refusal';

interface LoginLink {
  msisdn: string;
  expires: number;
  /** The phone that has asked for it; any, where none has. */
  deviceId?: string;
}

/** Stands for the text message that a customer would receive: with a code to sign in, for a delivery, or a new PIN. */
export type SendText = (msisdn: string, code: string, about?: { link?: string; order?: string }) => void;

const LINK_LIFETIME = 24 * 60 * 60_000;

/** The codes and links in text messages, which prove whose number it is. */
export class SignInCodes {
  readonly #codes;
  readonly #links = new Map<string, LoginLink>();

  constructor(
    private readonly now: () => number,
    private readonly sendText: SendText,
  ) {
    this.#codes = new OneTimeCodes(now);
  }

  clear(): void {
    this.#codes.clear();
    this.#links.clear();
  }

  send(msisdn: string, deviceId?: string): void {
    this.sendText(msisdn, this.newCode(msisdn), { link: this.loginLink(msisdn, deviceId) });
  }

  /** What the customer would read in the last text message. */
  of(msisdn: string): string {
    return this.#codes.of(msisdn);
  }

  newCode(msisdn: string): string {
    return this.#codes.make(msisdn);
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

  /** A code proves once whose number it is. */
  take(msisdn: string, code: string): void {
    if (!this.#codes.take(msisdn, code)) throw WRONG_CODE;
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
