import { Hono } from 'hono';
import { type ApiEnv, languageOf } from '../calls/guards';
import { takePayment } from '../calls/takePayment';
import { MAIN_WALLET, outside } from '../world/Ledger';
import { Refusal } from '../world/Refusal';
import type { World } from '../world/World';
import { feeFor } from './tariffs';

const LIFETIME_MS = 20 * 60_000;

const CONFIRMED = {
  fr: 'Retrait confirmé. L’agent vous remet l’argent.',
  en: 'Confirmed. The agent hands you the money.',
};

/** Withdrawals that an agent has started. The money moves once the customer agrees. */
export function withdrawals(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  const pendingOf = (msisdn: string) => world.withdrawals.filter((each) => each.msisdn === msisdn);

  router.get('/wallet-manager/pending-transactions', (c) =>
    c.json(pendingOf(c.get('session').customer.msisdn)),
  );

  router.post('/wallet-manager/confirm-transaction', async (c) => {
    const { msisdn } = c.get('session').customer;
    const { txnId, pin } = await c.req.json();
    const withdrawal = pendingOf(msisdn).find((each) => each.transactionId === txnId);
    if (!withdrawal || Date.parse(withdrawal.date) + LIFETIME_MS < world.now()) throw NOT_PENDING;
    return takePayment(c, world, {
      service: 'CASHOUT',
      from: MAIN_WALLET,
      to: outside(withdrawal.initiator),
      amount: withdrawal.amount,
      fee: feeFor(withdrawal.amount, 'COUT', 'PRINCIPAL'),
      pin,
      booked: () => {
        world.withdrawals = world.withdrawals.filter((each) => each !== withdrawal);
        return { message: CONFIRMED[languageOf(c)] };
      },
    });
  });

  return router;
}

const NOT_PENDING = new Refusal('NOT_PENDING', {
  fr: 'Ce retrait n’est plus en attente.',
  en: 'This withdrawal is no longer pending.',
});
