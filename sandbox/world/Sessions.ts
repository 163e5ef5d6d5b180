import { randomBytes, randomUUID } from 'node:crypto';
import { unscramble } from '../calls/unscramble';
import type { SharedSecrets } from '../operator/appSettings';
import type { Customer } from './customers';
import { Refusal } from './Refusal';

/** Now and then an answer brings a new token; all of them stay good until the sign-out. */
export interface Session {
  id: string;
  /** The one that this very call carries. */
  token: string;
  deviceId: string;
  customer: Customer;
}

interface Token {
  /** Which one it opens. */
  sessionId: string;
  madeAt: number;
}

/** As many as the real ones have: what stands before a gateway needs room for them. */
const TOKEN_LETTERS = 2200;
const WRONG_PINS_ALLOWED = 3;

/** Who is signed in where, and which PINs their calls hide. */
export class Sessions {
  readonly #open = new Map<string, Session>();
  readonly #tokens = new Map<string, Token>();
  /** Milliseconds until an answer brings a newer one: with every answer they would be half of what a phone receives. */
  renewsAfter = 5 * 60_000;

  constructor(private readonly secrets: SharedSecrets) {}

  get size(): number {
    return this.#open.size;
  }

  start(customer: Customer, deviceId: string): Session {
    const id = randomUUID();
    const session = { id, token: this.newToken(id), deviceId, customer };
    this.#open.set(id, session);
    return session;
  }

  /** Goes on with another of the customer's lines. */
  changeLine(session: Session, customer: Customer): void {
    this.#open.set(session.id, { ...session, customer });
  }

  end({ id }: Session): void {
    this.#open.delete(id);
  }

  clear(): void {
    this.#open.clear();
    this.#tokens.clear();
  }

  find(token: string): Session | undefined {
    const session = this.#open.get(this.#tokens.get(token)?.sessionId ?? '');
    return session && { ...session, token };
  }

  /**
   * For the mini-app platform, where scripts hide a PIN some time before they send it: any of the customer's tokens that
   * is still good may fit.
   */
  findOf(msisdn: string, hiddenPin: unknown): Session | undefined {
    const sessions = [...this.#tokens.keys()]
      .flatMap((token) => this.find(token) ?? [])
      .filter(({ customer }) => customer.msisdn === msisdn);
    const fits = (session: Session) => this.reveal(session, hiddenPin) === session.customer.pin;
    return sessions.findLast(fits) ?? sessions.at(-1);
  }

  newToken(sessionId: string): string {
    const token = randomBytes(TOKEN_LETTERS / 2).toString('hex');
    this.#tokens.set(token, { sessionId, madeAt: Date.now() });
    return token;
  }

  /** In place of one that is no longer new. */
  renew({ id, token }: Session): string | undefined {
    const age = Date.now() - this.#tokens.get(token)!.madeAt;
    return age < this.renewsAfter ? undefined : this.newToken(id);
  }

  /** What a call of this session has hidden. */
  reveal({ customer, deviceId, token }: Session, scrambled: unknown): string | undefined {
    return unscramble(String(scrambled), customer.msisdn, deviceId, token, this.secrets.alphabet);
  }

  /** Every operation on money goes through here. The operator's first PIN opens nothing: all new accounts have the same. */
  checkPin(session: Session, scrambled: unknown): void {
    this.checkPinToReplace(session, scrambled);
    if (session.customer.mustChangePin) throw MUST_CHANGE_PIN;
  }

  /** Only for the change of PIN, which takes the first one, too. Three wrong PINs in a row block the account. */
  checkPinToReplace(session: Session, scrambled: unknown): void {
    const { customer } = session;
    if (customer.isBarred) throw CLOSED;
    if (customer.isBlocked) throw BLOCKED;
    if (!scrambled) throw PIN_REQUIRED;
    if (this.reveal(session, scrambled) === customer.pin) {
      customer.wrongPins = 0;
      return;
    }
    customer.wrongPins += 1;
    customer.isBlocked = customer.wrongPins >= WRONG_PINS_ALLOWED;
    throw customer.isBlocked ? BLOCKED : WRONG_PIN;
  }

  /** Airtime has a PIN of its own, which lines come with. Wrong ones close nothing but the sending of airtime. */
  checkLinePin(session: Session, scrambled: unknown): void {
    const { customer } = session;
    if (customer.wrongLinePins >= WRONG_PINS_ALLOWED) throw NO_MORE_AIRTIME;
    if (this.reveal(session, scrambled) === this.secrets.linePin) {
      customer.wrongLinePins = 0;
      return;
    }
    customer.wrongLinePins += 1;
    throw customer.wrongLinePins < WRONG_PINS_ALLOWED ? WRONG_PIN : NO_MORE_AIRTIME;
  }
}

const PIN_REQUIRED = new Refusal('PIN_REQUIRED', {
  fr: 'Entrez votre code secret.',
  en: 'Please enter your PIN.',
});
const WRONG_PIN = new Refusal('INVALID_PIN', { fr: 'Code secret incorrect.', en: 'Wrong PIN.' });
const MUST_CHANGE_PIN = new Refusal('MUST_CHANGE_PIN', {
  fr: 'Choisissez d’abord votre propre code secret.',
  en: 'Please choose a PIN of your own first.',
});
const CLOSED = new Refusal('ACCOUNT_CLOSED', {
  fr: 'Votre compte Corvane Money est fermé. Passez dans une agence.',
  en: 'Your Corvane Money account is closed. Please come to one of our stores.',
});
const BLOCKED = new Refusal('USER_BLOCKED', {
  fr: 'Votre compte est bloqué après trois codes secrets faux.',
  en: 'Your account is blocked after three wrong PINs.',
});
const NO_MORE_AIRTIME = new Refusal('LINE_PIN_BLOCKED', {
  fr: 'Trois codes secrets faux : votre ligne n’envoie plus de crédit. Passez dans une agence.',
  en: 'Three wrong PINs: your line no longer sends airtime. Please come to one of our stores.',
});
