import { Hono } from 'hono';
import { type ApiEnv, languageOf } from '../calls/guards';
import { takePayment } from '../calls/takePayment';
import { BONUSES } from '../world/Ledger';
import { Refusal } from '../world/Refusal';
import type { World } from '../world/World';

const DAY = 24 * 60 * 60 * 1000;

/** Credit that the operator gives away, and that customers may pass on. */
export function bonuses(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  const balancesOf = (msisdn: string) =>
    BONUSES.map((bonus) => ({ ...bonus, balance: world.ledger.balance({ msisdn, wallet: bonus.wallet }) }));

  router.get('/bonusState', (c) =>
    c.json(
      balancesOf(c.get('session').customer.msisdn).map(({ code, title, balance }) => ({
        code,
        title: title[languageOf(c)],
        amount: String(balance),
        expDate: new Date(world.now() + 30 * DAY).toISOString(),
        disabled: false,
        expired: false,
      })),
    ),
  );

  // The request names no bonus: the first that holds enough pays.
  router.post('/transfer/bonus', async (c) => {
    const { msisdn } = c.get('session').customer;
    const { senderMsisdn, receiverMsisdn, amount } = await c.req.json();
    const receiver = world.customer(receiverMsisdn);
    const bonus = balancesOf(msisdn).find(({ balance }) => balance >= Number(amount));
    if (!bonus) throw TOO_LITTLE_BONUS;
    const { wallet } = bonus;
    return takePayment(c, world, {
      service: 'P2P_BONUS',
      payer: senderMsisdn,
      from: { msisdn, wallet },
      to: { msisdn: receiver.msisdn, wallet },
      amount,
      booked: () => ({ message: 'OK' }),
    });
  });

  return router;
}

const TOO_LITTLE_BONUS = new Refusal('INSUFFICIENT_BONUS', {
  fr: 'Votre bonus ne suffit pas.',
  en: 'Your bonus is too low.',
});
