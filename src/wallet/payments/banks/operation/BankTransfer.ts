import { addMoney } from '../../../../core/values/addMoney';
import { type BankAccount, isWallet } from '../BankAccount';

/** Money on its way between a bank account and the customer's wallet. */
export interface BankTransfer {
  from: BankAccount;
  to: BankAccount;
  amount: number;
  /** Nothing when nobody can tell. */
  fees?: number;
  /** A bank account pays the fee on top of the amount; otherwise the amount shrinks by it. The wallet always adds it. */
  addsCharge: boolean;
}

export type Ends = Pick<BankTransfer, 'from' | 'to'>;

/** The end that isn't the wallet. */
export function bankEndOf({ from, to }: Ends): BankAccount {
  return isWallet(from) ? to : from;
}

interface Sums {
  /** The amount as the bank wants to have it named. */
  sent: number;
  /** What leaves the account in all; or, where the amount shrinks, what is left of it. */
  total: number;
}

export function sumsOf({ from, amount, fees = 0, addsCharge }: BankTransfer): Sums {
  const withFees = addMoney(amount, fees);
  if (isWallet(from)) return { sent: amount, total: withFees };
  return addsCharge ? { sent: withFees, total: withFees } : { sent: amount, total: addMoney(amount, -fees) };
}
