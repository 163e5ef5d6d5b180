import { MAIN_WALLET, outside, type Purse } from './Ledger';

/** Whoever is paid by a code: a shop, or an agent who hands out cash. */
export interface Payee {
  code: string;
  name: string;
  purse: Purse;
  /** Gets the money in place of the code that customers know. */
  agentCode?: string;
  isClosed?: boolean;
  /** Is paid on another page of the app. */
  redirect?: string;
}

/** Small traders have a phone number for a code. */
export const SHOPS: readonly Payee[] = [
  { code: '123456', name: 'Épicerie Moeti', purse: { msisdn: '71000002', wallet: '30' } },
  { code: '71000003', name: 'Fruits de Lesedi', purse: { msisdn: '71000003', wallet: MAIN_WALLET } },
  { code: '246810', name: 'Station Riverside', purse: outside('Station Riverside'), agentCode: '90246810' },
  { code: '72000009', name: 'Salon Boipelo', purse: outside('Salon Boipelo'), isClosed: true },
  { code: '300300', name: 'Botswana Power', purse: outside('Botswana Power'), redirect: '/zmy/bills' },
];

export const AGENTS: readonly Payee[] = [
  { code: '123456', name: 'Kiosque Main Mall', purse: outside('71900100') },
  { code: '71900200', name: 'Kiosque Broadhurst', purse: outside('71900200') },
];

/** What their QR codes hold. */
export function qrTextOf({ code }: Payee, type: 'MERCHANT' | 'CASHOUT'): string {
  return `CORVANE/${type}/${code}`;
}

export function findPayee(payees: readonly Payee[], code: unknown): Payee | undefined {
  return payees.find((payee) => payee.code === code || payee.agentCode === code);
}
