import type { Purse } from './Ledger';

export interface Bank {
  bankId: string;
  name: string;
  /** What it takes for each transfer, in pula. */
  fee: number;
  status?: 'UNAVAILABLE';
}

export interface BankAccount {
  bankId: string;
  accountId: string;
  name: string;
}

export const BANKS: readonly Bank[] = [
  { bankId: 'KLH', name: 'Kalahari Bank', fee: 5 },
  { bankId: 'CHB', name: 'Chobe Savings', fee: 7.5 },
  { bankId: 'MRL', name: 'Marula Bank', fee: 5, status: 'UNAVAILABLE' },
];

/** An account at a bank, as the ledger knows it. */
export function bankPurse(accountId: string): Purse {
  return { msisdn: accountId, wallet: 'bank' };
}
