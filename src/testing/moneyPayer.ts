import type { Payer } from '../payment/Payment';

/** For tests of what a payment sends and tells: its customer pays with the main money wallet. */
export const moneyPayer: Payer = { msisdn: '71000001', wallet: '12', canal: 'ZMY', pin: '~2468' };
