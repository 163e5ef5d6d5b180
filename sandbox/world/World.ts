import { randomBytes, randomInt } from 'node:crypto';
import { Marketplace } from '../marketplace/Marketplace';
import { DEMO_SECRETS, type SharedSecrets } from '../operator/appSettings';
import { fillMailbox } from '../push/demoNotices';
import { Mailbox } from '../push/Mailbox';
import type { Faults } from '../server/faults';
import { Allowances } from './Allowances';
import { type Box, demoBoxes } from './boxes';
import { addPastMovements, type Customer, demoCustomers, fillLines } from './customers';
import { Families } from './Families';
import { Ledger } from './Ledger';
import { Refusal } from './Refusal';
import { type Session, Sessions } from './Sessions';
import { pastSponsorships, type Sponsorship } from './sponsorships';
import { TrackedEvents } from './TrackedEvents';

/** Money that an agent is about to pay out, once the customer agrees. */
export interface Withdrawal {
  transactionId: number;
  msisdn: string;
  initiator: string;
  amount: number;
  date: string;
}

interface PlatformCall {
  path: string;
  /** The page whose script asks. */
  dna: string | null;
  headers: Readonly<Record<string, string>>;
  body: string;
}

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
const BANNED_VERSIONS = '1.0.0-*;2.0.0-*';

/** All that the stand-in back end knows. It lives in memory and starts anew with each run, or with `reset`. */
export class World {
  customers = new Map<string, Customer>();
  readonly sessions: Sessions;
  /** What goes wrong, by path: "/ping" for a call, "/assets/icons.svg" for a file, "*" for everything else. */
  readonly faults: Faults = new Map();
  /** Moves the clock, so that a test can let things expire. */
  minutesAhead = 0;
  /** Versions of the app that have to be updated, as in "3.4.0-112;3.3.0-*". */
  bannedVersions = BANNED_VERSIONS;
  ledger!: Ledger;
  allowances!: Allowances;
  families!: Families;
  boxes: Box[] = [];
  marketplace!: Marketplace;
  withdrawals: Withdrawal[] = [];
  sponsorships: Sponsorship[] = [];
  /** What is pushed to customers' phones. */
  mailbox!: Mailbox;
  /** What outside services learn of customers. */
  trackedEvents = new TrackedEvents();
  /** By phone number, as the app sent it: whoever sends a second one means the same account. */
  readonly registrations = new Map<string, Record<string, unknown>>();
  /** Problems that customers have reported, each as its form sent it. */
  reports: Record<string, unknown>[] = [];
  uploads: { name: string; size: number }[] = [];
  /** What the mini-app platform has been asked, in order. */
  platformCalls: PlatformCall[] = [];
  /** What calls with an id of their own were answered. */
  readonly answers = new Map<string, Promise<() => Response>>();
  /** Like a gateway that knows nothing of such ids: it does a call as often as it comes. */
  ignoresCallIds = false;
  /** Like most gateways that speak HTTP/1.1: when one of them breaks, browsers send its request once more. */
  keepsConnections = false;
  #codes = new Map<string, Code>();
  #links = new Map<string, LoginLink>();

  constructor(
    /** Stands for the text message that a customer would receive: with a code and a link to sign in, or a new PIN. */
    private readonly sendText: (msisdn: string, code: string, link?: string) => void = () => {},
    readonly secrets: SharedSecrets = DEMO_SECRETS,
    /** Where phones find all this, when it isn't where they seem to ask. */
    readonly address?: string,
  ) {
    this.sessions = new Sessions(secrets);
    this.reset();
  }

  reset(): void {
    this.customers = new Map(demoCustomers().map((customer) => [customer.msisdn, customer]));
    this.minutesAhead = 0;
    this.bannedVersions = BANNED_VERSIONS;
    this.ignoresCallIds = false;
    this.keepsConnections = false;
    this.ledger = new Ledger(() => new Date(this.now()));
    addPastMovements(this.ledger, new Date(this.now()));
    this.allowances = new Allowances(() => this.now());
    fillLines(this.allowances);
    this.marketplace = new Marketplace(this.now());
    this.families = new Families();
    this.boxes = demoBoxes();
    this.withdrawals = [];
    this.sponsorships = pastSponsorships(this.now());
    this.mailbox = new Mailbox(() => this.now());
    fillMailbox(this.mailbox, this.now());
    for (const state of [
      this.sessions,
      this.faults,
      this.answers,
      this.registrations,
      this.#codes,
      this.#links,
    ])
      state.clear();
    this.reports = [];
    this.uploads = [];
    this.platformCalls = [];
    this.trackedEvents = new TrackedEvents();
  }

  now(): number {
    return Date.now() + this.minutesAhead * MINUTE;
  }

  startWithdrawal(msisdn: string, amount: number): Withdrawal {
    const transactionId = randomInt(100_000, 1_000_000);
    const date = new Date(this.now()).toISOString();
    const withdrawal = { transactionId, msisdn, initiator: '71900100', amount, date };
    this.withdrawals.push(withdrawal);
    this.mailbox.push(msisdn, {
      title: { fr: `Retrait de ${amount} P`, en: `Withdrawal of P${amount}` },
      body: { fr: 'Un agent attend votre confirmation.', en: 'An agent is waiting for you to confirm it.' },
      payload: { id: String(transactionId) },
    });
    return withdrawal;
  }

  /** As the operator does for a stolen phone: messages don't go there any more, either. */
  endSessions(): void {
    this.sessions.clear();
    this.mailbox.closedPhones.clear();
  }

  customer(msisdn: string): Customer {
    const customer = this.customers.get(msisdn);
    if (!customer) throw new Refusal('UNKNOWN_NUMBER', TEXTS.unknownNumber);
    return customer;
  }

  /** Landlines have seven digits. Anybody's line will do, but for those of other networks. */
  isCorvaneLine(number: string): boolean {
    return /^(7\d{7}|\d{7})$/.test(number) && this.customers.get(number)?.customerClass !== 'OTT';
  }

  line(number: string): string {
    if (!this.isCorvaneLine(number)) throw new Refusal('UNKNOWN_NUMBER', TEXTS.unknownNumber);
    return number;
  }

  /** With its country's code or without. */
  box(given: string): Box {
    const number = given.replace(/^(\+|0+)267/, '');
    const box = this.boxes.find((each) => each.number === number);
    if (!box) throw new Refusal('UNKNOWN_NUMBER', TEXTS.unknownNumber);
    return box;
  }

  /** One that only its customer knows, until he or she has chosen another. */
  sendPin(customer: Customer): void {
    customer.pin = String(randomInt(1000, 10_000));
    customer.mustChangePin = true;
    this.sendText(customer.msisdn, customer.pin);
  }

  sendCode(msisdn: string, deviceId?: string): void {
    this.sendText(msisdn, this.newCode(msisdn), this.loginLink(msisdn, deviceId));
  }

  /** What the customer would read in the last text message. */
  codeOf(msisdn: string): string {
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

  takeLink(token: string, deviceId: string): Customer {
    const link = this.#links.get(token);
    if (!link || link.expires < this.now()) throw new Refusal('EXPIRED_LINK', TEXTS.expiredLink);
    if (link.deviceId && link.deviceId !== deviceId) throw new Refusal('OTHER_PHONE', TEXTS.otherPhone);
    this.#links.delete(token);
    return this.customer(link.msisdn);
  }

  openSession(msisdn: string, code: string, deviceId: string): Session {
    this.takeCode(msisdn, code);
    return this.sessions.start(this.customer(msisdn), deviceId);
  }

  /** A code proves once whose number it is. After a few wrong ones it takes another: four digits are soon guessed. */
  takeCode(msisdn: string, code: string): void {
    const sent = this.#codes.get(msisdn);
    const isRight = sent?.value === code && sent.expires >= this.now();
    if (sent && !isRight) sent.wrongTries += 1;
    if (isRight || sent?.wrongTries === WRONG_CODES_ALLOWED) this.#codes.delete(msisdn);
    if (!isRight) throw new Refusal('CODE_NOT_MATCH', TEXTS.wrongCode);
  }
}

const TEXTS = {
  unknownNumber: {
    fr: 'Ce numéro n’est pas un numéro Corvane.',
    en: 'This is not a Corvane number.',
  },
  expiredLink: {
    fr: 'Ce lien n’est plus valable. Demandez un nouveau code.',
    en: 'This link is no longer valid. Please ask for a new code.',
  },
  otherPhone: {
    fr: 'Ce lien ne marche que sur le téléphone qui l’a demandé. Ici, demandez un code.',
    en: 'This link only works on the phone that asked for it. Here, please ask for a code.',
  },
  wrongCode: { fr: 'Ce code est faux ou expiré.', en: 'This code is wrong or expired.' },
};
