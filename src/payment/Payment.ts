import type { ComponentChildren } from 'preact';
import type { ApiError } from '../backend/ApiError';
import type { Expected } from '../backend/readVerdict';
import type { ServiceId } from '../catalogue/services/builtInServices';
import type { Place } from './ends/places';
import type { RecapSheetOptions } from './receipt/showRecapSheet';

/** How a payment ends for its page, once the customer has been told. */
export type PaymentEnd =
  | 'sent'
  | 'refused'
  | 'cancelled'
  /** It may have gone: the page must not let it go again with one tap. */
  | 'unknown';

/** The airtime, where a money wallet would have its code. */
export const TELCO = 'TELCO';

/** A payment as the customer is about to confirm it. What is sent is made from this and nothing else. */
export interface Payment {
  /** As the customer would tell it: "100 P › 71 00 00 02". */
  name: string;
  /** The last look; absent when the customer has agreed already. */
  summary?: ComponentChildren;
  /** The accounts to choose from, the one that pays, or null when nobody does. */
  from: Accounts | string | null;
  /**
   * In place of the PIN of the money account, which is asked when that account pays. `warning` says that the last one
   * was wrong, and what that means for the account: whoever answers without asking has to ask now. Null when the
   * customer gives up.
   */
  askPin?: (wallet: string | null, warning?: string) => Promise<string | null>;
  /** The PIN of the money account is asked even when the airtime pays. */
  alwaysAsksPin?: boolean;
  /**
   * For what the back end keeps, and others may change: asked right before the sending. False when it is no longer what
   * the customer has agreed to, and they have been told.
   */
  isAsAgreed?: () => Promise<boolean>;
  /**
   * Notes on the device what must not be offered again before the back end tells of it: right before each sending, since
   * the app may be closed at any moment. What it gives takes the note back after a refusal.
   */
  noteSending?: () => Promise<() => Promise<void>>;
  /** What is sent and told. It is made anew for each sending, so it may change nothing. */
  order: (payer: Payer) => Order;
  /** Right after success, such as keeping the receiver. */
  onSent?: () => unknown;
  /** After a refusal, and before the customer reads why. */
  onRefused?: (error: ApiError) => unknown;
  /** Leaves the page after success, unless the customer wants to do it once more. */
  leave?: () => unknown;
}

/** What the last look offers. */
export interface Accounts {
  /** All that leaves the account, fees included. */
  amount: number;
  /** The service that is paid for: the operator says which accounts may pay for it. */
  service?: ServiceId;
  /** "ZMY" or "TELCO", where only such accounts make sense: holds until the operator has said it. */
  untilKnown?: string;
  /** "ALL", "TELCO" or "ZMY", whatever the operator says of the service. */
  allowWallets?: string;
  /** Only these money wallets, joined by ";". */
  walletCode?: string;
}

export interface Payer {
  /** The signed-in number. */
  msisdn: string;
  /** Code of the paying account; "TELCO" is the airtime, null nobody. */
  wallet: string | null;
  /** That account as requests and events name it. */
  canal: 'TELCO' | 'ZMY';
  /** Scrambled for this one sending; null when none was asked. */
  pin: string | null;
}

/** All that depends on who pays. */
export interface Order {
  /** Always a POST. */
  path: string;
  body: Readonly<Record<string, unknown>>;
  /** Where a confirmed repetition goes; absent, it never goes twice. */
  repeatPath?: string;
  /** The texts for its refusals lie under this key. */
  refusalKeys: string;
  /** The key of a text for refusals that come without words for the customer. */
  refusalFallback?: string;
  /** The key of words around the reason, which is "{MSG}" in them. */
  refusalFrame?: string;
  /** A field of the answer that has to say "OK" or 200. */
  okKey?: Expected['okKey'];
  /** A yes may be empty, since nothing in it is read. Where airtime pays, or a notice tells of it, that goes without saying. */
  mayBeEmpty?: boolean;
  /** Shown after success. */
  done: Receipt | Notice;
  /** Code of the account whose balance the receipt tells, where that isn't the one that pays. */
  balanceOf?: string;
  /** Counted after success, in this order. Some tell what the back end has answered. */
  events?: readonly PaymentEvent[] | ((answer: unknown) => readonly PaymentEvent[]);
  /** Counted after a refusal; the reason is added as `message`. */
  failedEvent?: PaymentEvent;
  /** Where the customer sees what has become of it; by default the history of the account that pays, null for none. */
  place?: Place | null;
  /** In place of the words for an end that nobody knows. */
  unknownText?: string;
  /** Without a place: how the customer finds out what has become of it, whatever the back end has said. */
  traceText?: string;
  /** Milliseconds until silence means that nobody knows. */
  patience?: number;
  /** It carries another PIN than that of the money account, such as a line's. */
  hasOtherPin?: boolean;
  /** Silence is usual here: it is told as "under way", and not as something that went wrong. */
  isSlow?: boolean;
}

/** The road adds the reference, and what the account holds now. */
export type Receipt = Omit<RecapSheetOptions, 'loadBalance' | 'balanceOf'>;

export interface Notice {
  message: string;
  /** The back end's own words take the message's place, where it says any. A sentence is a yes then. */
  hasOwnWords?: true;
  /** A second line, such as "You will receive an SMS". */
  hint?: string;
  /** With a second button: once more. */
  offersAnother?: boolean;
}

export type PaymentEvent = readonly [name: string, params?: Readonly<Record<string, unknown>>];

/** Most payments are told twice: under a name of their own, and among all purchases. */
export function counted(
  event: string,
  amount: number,
  { canal }: Pick<Payer, 'canal'>,
  details: Readonly<Record<string, unknown>> = {},
): readonly PaymentEvent[] {
  const sum = { value: amount, currency: 'BWP' };
  return [
    [event, { amount, ...sum, ...details }],
    ['purchase', { ...sum, canal, event }],
  ];
}
