import type { Allowances } from './Allowances';
import { type BankAccount, bankPurse } from './banks';
import { AIRTIME, BONUSES, type Ledger, MAIN_WALLET, outside } from './Ledger';

export interface Wallet {
  code: string;
  name: string;
}

/** Turns the wheel of fortune once. */
export interface GameCode {
  token: string;
  /** Where the wheel stops. */
  gift: number;
}

export interface Customer {
  msisdn: string;
  /** What this customer is here to show. */
  about: string;
  firstName: string;
  lastName: string;
  /** yyyy-MM-dd */
  birthDate: string;
  birthPlace: string;
  customerClass: string;
  pin: string;
  /** None means no money account. */
  wallets: Wallet[];
  /** Those that are linked to the money account. */
  bankAccounts?: BankAccount[];
  /** Those that went off by themselves, by their references. */
  stoppedPayments?: string[];
  isMerchant?: boolean;
  /** The operator closed the money account: nobody signs in with it. */
  isBarred?: boolean;
  /** Three wrong PINs, until the customer unblocks the account. */
  isBlocked?: boolean;
  mustChangePin?: boolean;
  /** An agent has handed out a payment card, and waits for the customer's yes. */
  hasNewCard?: boolean;
  gameCodes?: readonly GameCode[];
  /** None means that the line takes no part. */
  loyaltyPoints?: number;
  /** What somebody does for the shop: brings its orders, or checks tickets at the door. */
  shopProfile?: 'LIVREUR' | 'CONTROLEUR';
  wrongPins: number;
  /** The same for the PIN of the line, which only sends airtime. */
  wrongLinePins: number;
  /** How often somebody has failed to prove that the blocked account is theirs. */
  wrongProofs: number;
  /** How often somebody has asked for a new PIN, and answered wrongly. */
  wrongAnswers: number;
}

export const DEMO_PIN = '2468';

const main: Wallet = { code: MAIN_WALLET, name: 'Compte principal' };
const person = {
  customerClass: 'CQL',
  pin: DEMO_PIN,
  birthPlace: 'Gaborone',
  wrongPins: 0,
  wrongLinePins: 0,
  wrongProofs: 0,
  wrongAnswers: 0,
};

export function demoCustomers(): Customer[] {
  return [
    {
      ...person,
      msisdn: '71000001',
      about: 'three wallets, two bank accounts and a lively history',
      firstName: 'Naledi',
      lastName: 'Kgosi',
      birthDate: '1994-05-17',
      wallets: [main, { code: '21', name: 'Épargne' }, { code: '22', name: 'Frais scolaires' }],
      bankAccounts: [
        { bankId: 'KLH', accountId: 'KLH40112780', name: 'Compte 4011 2780' },
        { bankId: 'MRL', accountId: 'MRL77120034', name: 'Compte 7712 0034' },
      ],
      loyaltyPoints: 12_500,
      gameCodes: [
        { token: 'KGSI-2207', gift: 3 },
        { token: 'WKND-4185', gift: 6 },
      ],
    },
    {
      ...person,
      msisdn: '71000002',
      about:
        'a merchant with a new payment card, who is asked where the money of a transfer comes from, delivers for the shop and checks tickets',
      firstName: 'Thabo',
      lastName: 'Moeti',
      birthDate: '1982-11-03',
      isMerchant: true,
      hasNewCard: true,
      shopProfile: 'LIVREUR',
      wallets: [main, { code: '30', name: 'Compte marchand' }],
    },
    {
      ...person,
      msisdn: '71000003',
      about: 'money account blocked after three wrong PINs',
      firstName: 'Lesedi',
      lastName: 'Tau',
      birthDate: '1990-02-28',
      isBlocked: true,
      wallets: [main],
    },
    {
      ...person,
      msisdn: '71000004',
      about: 'no money account',
      firstName: 'Kabo',
      lastName: 'Sebina',
      birthDate: '2001-08-09',
      wallets: [],
    },
    {
      ...person,
      msisdn: '71000005',
      about: 'must change the PIN first',
      firstName: 'Amantle',
      lastName: 'Phiri',
      birthDate: '1998-12-21',
      mustChangePin: true,
      wallets: [main],
    },
    {
      ...person,
      msisdn: '71000006',
      about: 'money account closed by the operator',
      firstName: 'Mpho',
      lastName: 'Dube',
      birthDate: '1979-07-01',
      isBarred: true,
      wallets: [main],
    },
    {
      ...person,
      msisdn: '71000007',
      about: 'from another network, no money account',
      firstName: 'Tumelo',
      lastName: 'Nkwe',
      birthDate: '1987-03-30',
      customerClass: 'OTT',
      wallets: [],
    },
  ];
}

/** Somebody's further number, with a money account that is still empty. */
export function furtherLine({ firstName, lastName, birthDate }: Customer, msisdn: string): Customer {
  return { ...person, msisdn, about: '', firstName, lastName, birthDate, wallets: [main] };
}

/** Naledi and Thabo have bought bundles lately, and one home; the others have nothing but airtime. */
export function fillLines(allowances: Allowances): void {
  allowances.give('71000001', { data: 3277, calls: 45, messages: 48 }, 12);
  allowances.give('71000002', { data: 800, calls: 20 }, 3);
  allowances.give('3912345', { homeData: 26 * 1024, homeNights: 1 }, 9);
}

const DAY = 24 * 60 * 60 * 1000;

/** What happened before the demo starts: [days ago, service, from, to, pula, fee, reason]. */
export function addPastMovements(ledger: Ledger, now: Date): void {
  const naledi = { msisdn: '71000001', wallet: MAIN_WALLET };
  const savings = { ...naledi, wallet: '21' };
  const school = { ...naledi, wallet: '22' };
  const thabo = { msisdn: '71000002', wallet: MAIN_WALLET };
  const shop = { ...thabo, wallet: '30' };
  const lesedi = { msisdn: '71000003', wallet: MAIN_WALLET };
  const amantle = { msisdn: '71000005', wallet: MAIN_WALLET };
  const mpho = { msisdn: '71000006', wallet: MAIN_WALLET };
  const agent = outside('71900100');
  const rows = [
    [70, 'SALARY', outside('Kgosi Designs'), bankPurse('KLH40112780'), 6400, 0, ''],
    [69, 'SALARY', outside('Kgosi Designs'), bankPurse('MRL77120034'), 900, 0, ''],
    [62, 'CASHIN', agent, naledi, 4200, 0, ''],
    [61, 'CASHIN', agent, thabo, 9500, 0, ''],
    [60, 'CASHIN', agent, lesedi, 350, 0, ''],
    [58, 'CASHIN', agent, amantle, 125.5, 0, ''],
    [57, 'CASHIN', agent, mpho, 80, 0, ''],
    [45, 'INTERWALLET', naledi, savings, 900, 0, 'Épargne de février'],
    [31, 'INTERWALLET', naledi, school, 650, 0, 'Trimestre 2'],
    [24, 'P2P', naledi, lesedi, 150, 3, 'Anniversaire'],
    [16, 'MERCHPAY', naledi, shop, 236.4, 0, 'Courses'],
    [12, 'BILLPAY', naledi, outside('Botswana Power'), 180, 0, 'Électricité'],
    [9, 'P2P', thabo, naledi, 500, 5, 'Loyer, ma part'],
    [6, 'TOPUP', naledi, { ...naledi, wallet: AIRTIME }, 20, 0, ''],
    [4, 'MERCHPAY', lesedi, shop, 48.75, 0, ''],
    [3, 'CASHOUT', naledi, agent, 300, 6, ''],
    [1, 'P2P', naledi, thabo, 75, 2, 'Taxi'],
    [0.1, 'P2P', amantle, naledi, 40, 1, 'Merci !'],
  ] as const;
  const voucher = {
    service: 'VOUCHER',
    from: outside('Corvane'),
    amount: 35.5,
    date: new Date(now.getTime() - 20 * DAY),
  };
  for (const { msisdn } of demoCustomers()) ledger.transfer({ ...voucher, to: { msisdn, wallet: AIRTIME } });
  for (const [index, { wallet }] of BONUSES.entries()) {
    ledger.transfer({ ...voucher, service: 'BONUS', amount: 200 + 450 * index, to: { ...naledi, wallet } });
  }
  for (const [daysAgo, service, from, to, amount, fee, reason] of rows) {
    const date = new Date(now.getTime() - daysAgo * DAY);
    ledger.transfer({ date, service, from, to, amount, fee, reason });
  }
}
