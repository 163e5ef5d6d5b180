/*
 * Lends airtime or data to a line, and tells beforehand whether it would. Both routes ask
 * refusalFor, so what is shown and what is granted follow the same rules. The loan is booked as a
 * payment out of the lender's purse, and once that is done the line gets the loan's allowances.
 */
import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';
import { takePayment } from '../calls/takePayment';
import { findLoan } from '../offers/tree';
import { AIRTIME, outside, type Purse } from '../world/Ledger';
import { lenderOf, owedBy } from '../world/loans';
import { Refusal } from '../world/Refusal';
import type { World } from '../world/World';

const ENOUGH_AIRTIME = 100;

/** Airtime and data for lines that have run out of them. The next airtime pays for it. */
export function loans(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  /** Why a line can't borrow more; nothing when it can. */
  const refusalFor = (type: 'VOICE' | 'DATA', line: Purse): 'OWED' | 'ENOUGH' | undefined => {
    // Goes first because a debt blocks both types, whatever the line has left.
    if (owedBy(world, line.msisdn)) return 'OWED';
    // A balance of exactly 100 may still borrow, while any data allowance at all rules out a data
    // loan.
    const hasEnough =
      type === 'VOICE'
        ? world.ledger.balance(line) > ENOUGH_AIRTIME
        : world.allowances.of(line.msisdn).some(({ resource }) => resource === 'data');
    return hasEnough ? 'ENOUGH' : undefined;
  };

  router.get('/bolanu/eligibility', (c) => {
    const line = { msisdn: c.get('session').customer.msisdn, wallet: AIRTIME };
    const [data, voice] = [refusalFor('DATA', line), refusalFor('VOICE', line)];
    // One refused type is enough for a reason, but only a debt turns eligibility to NO. With 150
    // of airtime, no data and no debt, the answer is YES, data:YES;voice:NO and
    // BOLANU:REFUSED:ENOUGH.
    const reason = data ?? voice;
    return c.json({
      eligibility: reason === 'OWED' ? 'NO' : 'YES',
      typeEligibility: `data:${data ? 'NO' : 'YES'};voice:${voice ? 'NO' : 'YES'}`,
      reason: reason && `BOLANU:REFUSED:${reason}`,
    });
  });

  router.post('/purchase-manager/loan/credit-and-bundle', async (c) => {
    const { msisdn, type, price } = await c.req.json();
    const loan = findLoan(type, price);
    const line = { msisdn, wallet: AIRTIME };
    if (!loan || refusalFor(type, line)) throw NOT_LENT;
    return takePayment(c, world, {
      service: 'LOAN',
      rulesOf: 'TELCO.SERVICES.EMERGENCY_CREDIT_DATA',
      payer: msisdn,
      from: lenderOf(msisdn),
      to: type === 'VOICE' ? line : outside('Corvane'),
      amount: loan.price,
      fee: loan.fee,
      booked: () => {
        world.allowances.give(msisdn, loan.gives, loan.days);
        return { message: 'OK' };
      },
    });
  });

  return router;
}

const NOT_LENT = new Refusal('NOT_LENT', {
  fr: 'Cette avance n’est pas possible pour le moment.',
  en: 'This advance isn’t possible right now.',
});
