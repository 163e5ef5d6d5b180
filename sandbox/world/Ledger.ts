import { Refusal } from './Refusal';

/** One wallet of one customer. Shops, agents and the operator itself are `outside` the ledger. */
export interface Purse {
  msisdn: string;
  wallet: string;
}

export interface Movement {
  id: string;
  date: Date;
  /** Such as "P2P", "CASHIN", "MERCHPAY". */
  service: string;
  from: Purse;
  to: Purse;
  /** In pula. */
  amount: number;
  /** Paid by the sender on top of the amount. */
  fee: number;
  reason: string;
}

export type Order = Pick<Movement, 'service' | 'from' | 'to' | 'amount'> &
  Partial<Pick<Movement, 'fee' | 'reason' | 'date'>>;

export const MAIN_WALLET = '12';
/** The airtime of a phone line: money too, but not on the money account. The app calls it so as well. */
export const AIRTIME = 'TELCO';
/** Credit that was given away, beside the airtime that was paid for. */
export const BONUSES = [
  {
    code: '6',
    name: 'Bonus_Recharge',
    title: { fr: 'Bonus recharge', en: 'Top-up bonus' },
    wallet: `${AIRTIME}-6`,
  },
  {
    code: '197',
    name: 'Bonus_Fidelite',
    title: { fr: 'Bonus fidélité', en: 'Loyalty bonus' },
    wallet: `${AIRTIME}-197`,
  },
] as const;
const OUTSIDE = 'outside';

export function outside(name: string): Purse {
  return { msisdn: name, wallet: OUTSIDE };
}

export function isMoneyWallet({ wallet }: Purse): boolean {
  return wallet !== OUTSIDE && !wallet.startsWith(AIRTIME);
}

/** Every movement of money, once. Balances and histories are computed from it, so they can't disagree. */
export class Ledger {
  #movements: Movement[] = [];

  constructor(private readonly now: () => Date) {}

  transfer({ fee = 0, reason = '', date = this.now(), ...order }: Order): Movement {
    if (!(order.amount > 0)) throw INVALID_AMOUNT;
    if (order.from.wallet !== OUTSIDE && this.balance(order.from) < order.amount + fee)
      throw TOO_LITTLE_MONEY;
    const id = `MP${String(this.#movements.length + 1).padStart(8, '0')}`;
    const movement = { id, date, fee, reason, ...order };
    this.#movements.push(movement);
    return movement;
  }

  /** Money that leaves for a shop, a bill or the operator. */
  pay(from: Purse, payee: string, order: Omit<Order, 'from' | 'to'>): Movement {
    return this.transfer({ ...order, from, to: outside(payee) });
  }

  balance(purse: Purse): number {
    const thebe = this.#movements.reduce((sum, { from, to, amount, fee }) => {
      const received = isSame(to, purse) ? amount : 0;
      const spent = isSame(from, purse) ? amount + fee : 0;
      return sum + Math.round((received - spent) * 100);
    }, 0);
    return thebe / 100;
  }

  /** The last movement of the same amount between the same two. */
  findLast({ service, from, to, amount }: Order): Movement | undefined {
    return this.#movements.findLast(
      (each) =>
        each.service === service && each.amount === amount && isSame(each.from, from) && isSame(each.to, to),
    );
  }

  /** The newest first. */
  history(msisdn: string): Movement[] {
    return this.#movements
      .filter(({ from, to }) => from.msisdn === msisdn || to.msisdn === msisdn)
      .sort((a, b) => b.date.getTime() - a.date.getTime());
  }
}

function isSame(a: Purse, b: Purse): boolean {
  return a.msisdn === b.msisdn && a.wallet === b.wallet;
}

const INVALID_AMOUNT = new Refusal('INVALID_AMOUNT', {
  fr: 'Montant non valide.',
  en: 'This amount is not valid.',
});
const TOO_LITTLE_MONEY = new Refusal('INSUFFICIENT_BALANCE', {
  fr: 'Votre solde ne suffit pas.',
  en: 'Your balance is too low.',
});
