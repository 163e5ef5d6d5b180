import { randomInt } from 'node:crypto';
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
import { OneTimeCodes } from './OneTimeCodes';
import { Refusal } from './Refusal';
import { Sessions } from './Sessions';
import { type SendText, SignInCodes } from './SignInCodes';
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

const MINUTE = 60_000;
const BANNED_VERSIONS = '1.0.0-*;2.0.0-*';

/** All that the stand-in back end knows. It lives in memory and starts anew with each run, or with `reset`. */
export class World {
  customers = new Map<string, Customer>();
  readonly sessions: Sessions;
  readonly codes: SignInCodes;
  /** By the number of what is delivered. They sign nobody in: customers tell them to whoever brings it. */
  readonly deliveryCodes = new OneTimeCodes(() => this.now());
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

  constructor(
    private readonly sendText: SendText = () => {},
    readonly secrets: SharedSecrets = DEMO_SECRETS,
    /** Where phones find all this, when it isn't where they seem to ask. */
    readonly address?: string,
  ) {
    this.sessions = new Sessions(secrets);
    this.codes = new SignInCodes(() => this.now(), sendText);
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
    const { sessions, codes, deliveryCodes, faults, answers, registrations } = this;
    for (const state of [sessions, codes, deliveryCodes, faults, answers, registrations]) state.clear();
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
    if (!customer) throw UNKNOWN_NUMBER;
    return customer;
  }

  /** Landlines have seven digits. Anybody's line will do, but for those of other networks. */
  isCorvaneLine(number: string): boolean {
    return /^(7\d{7}|\d{7})$/.test(number) && this.customers.get(number)?.customerClass !== 'OTT';
  }

  line(number: string): string {
    if (!this.isCorvaneLine(number)) throw UNKNOWN_NUMBER;
    return number;
  }

  /** With its country's code or without. */
  box(given: string): Box {
    const number = given.replace(/^(\+|0+)267/, '');
    const box = this.boxes.find((each) => each.number === number);
    if (!box) throw UNKNOWN_NUMBER;
    return box;
  }

  sendDeliveryCode(msisdn: string, order: string): void {
    this.sendText(msisdn, this.deliveryCodes.make(order), { order });
  }

  /** One that only its customer knows, until he or she has chosen another. */
  sendPin(customer: Customer): void {
    customer.pin = String(randomInt(1000, 10_000));
    customer.mustChangePin = true;
    this.sendText(customer.msisdn, customer.pin);
  }
}

const UNKNOWN_NUMBER = new Refusal('UNKNOWN_NUMBER', {
  fr: 'Ce numéro n’est pas un numéro Corvane.',
  en: 'This is not a Corvane number.',
});
