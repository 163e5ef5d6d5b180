import type { Context } from 'hono';
import { type ServiceId, serviceInHistory } from '../../src/catalogue/services/builtInServices';
import type { Customer } from '../world/customers';
import { AIRTIME, isMoneyWallet, type Movement, type Order, type Purse } from '../world/Ledger';
import { Refusal, type Texts } from '../world/Refusal';
import type { World } from '../world/World';
import { checkService } from './checkService';
import { type ApiEnv, NOT_YOURS } from './guards';

/** What a request asks for. Texts and amounts may stand here as they came. */
export interface Payment {
  /** What histories call it, such as "CASHOUT". */
  service: string;
  /** The app's service whose rules hold, where it isn't the one that histories name for it. */
  rulesOf?: ServiceId;
  /** The number that pays, where the request names it. */
  payer?: string;
  /** The code of the customer's own wallet that pays, "TELCO" for the airtime; or somebody else, who pays the customer. */
  from: string | Purse;
  to: Purse;
  amount: number | string;
  fee?: number;
  reason?: string;
  /** Money wallets never pay without it. Airtime, shops and the operator do when none is sent. */
  pin?: unknown;
  /** The customer has to say so before the same payment goes again. */
  asksBeforeRepeating?: boolean;
  /** What else changes once it is in the ledger. What this gives is the answer, in place of the usual one. */
  booked?: (movement: Movement) => unknown;
}

/**
 * Every request that moves value comes through here: whose wallet, whether it may pay there, the PIN, whether it is a
 * repetition, the ledger.
 */
export async function takePayment(c: Context<ApiEnv>, world: World, payment: Payment): Promise<Response> {
  const { payer, from, pin, asksBeforeRepeating, booked, amount, rulesOf, ...rest } = payment;
  const { customer } = c.get('session');
  if (payer && payer !== customer.msisdn) throw NOT_YOURS;
  const purse = typeof from === 'string' ? ownPurse(customer, from) : from;
  const service = rulesOf ?? serviceInHistory(payment.service)?.id;
  if (service) checkService(service, purse);
  if (pin || isMoneyWallet(purse)) world.sessions.checkPin(c.get('session'), pin);
  const order = { ...rest, from: purse, amount: Number(amount) };
  if (asksBeforeRepeating) askBeforeRepeating(world, order, await c.req.json());
  const movement = world.ledger.transfer(order);
  const usual = { txnid: movement.id, newbalance: world.ledger.balance(purse) };
  return c.json(booked?.(movement) ?? usual);
}

export function ownPurse({ msisdn, wallets }: Customer, wallet: string): Purse {
  if (wallet !== AIRTIME && !wallets.some(({ code }) => code === wallet)) throw NO_SUCH_WALLET;
  return { msisdn, wallet };
}

const REPEAT_WINDOW_MS = 10 * 60_000;

/** A yes names the payment that it repeats, so it counts once: after that, another one is the last. */
function askBeforeRepeating(
  world: World,
  order: Order,
  { caction, txnid }: { caction?: string; txnid?: string },
): void {
  const last = world.ledger.findLast(order);
  const isRecent = last && last.date.getTime() > world.now() - REPEAT_WINDOW_MS;
  if (isRecent && !(caction === '1' && txnid === last.id)) throw new RepeatQuestion(last);
}

class RepeatQuestion extends Refusal {
  constructor(private readonly last: Movement) {
    super('IDENTICAL_TRANSACTION', {
      fr: 'Vous venez de faire la même opération.',
      en: 'You have just made the same payment.',
    });
  }

  override textIn(language: keyof Texts): string {
    const { id, service } = this.last;
    return `CODE:${this.code};txnid:${id};mtdservice:${service};MESSAGE:${this.texts[language]}`;
  }
}

const NO_SUCH_WALLET = new Refusal('NO_SUCH_WALLET', {
  fr: 'Ce compte n’existe pas.',
  en: 'There is no such account.',
});
