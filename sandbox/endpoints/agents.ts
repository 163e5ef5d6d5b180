import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';
import { takePayment } from '../calls/takePayment';
import { NoMoneyAccount, Refusal } from '../world/Refusal';
import { AGENTS, findPayee } from '../world/shops';
import type { World } from '../world/World';
import { feeFor } from './tariffs';

/** Cash that agents hand out, and cash that they take. */
export function agents(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.post('/wallet-manager/transaction/zmy/cashout', async (c) => {
    const { agentCode, msisdn, wallet, amount, pin } = await c.req.json();
    const agent = findPayee(AGENTS, agentCode);
    if (!agent) throw NO_SUCH_AGENT;
    return takePayment(c, world, {
      service: 'CASHOUT',
      payer: msisdn,
      from: wallet,
      to: agent.purse,
      amount,
      fee: feeFor(Number(amount), 'COUT', 'PRINCIPAL'),
      pin,
    });
  });

  // An agent's terminal reads the code and brings the money in.
  router.post('/userId/generate-qr', async (c) => {
    const { msisdn, amount } = await c.req.json();
    if (!world.customers.get(msisdn)?.wallets.length) throw NO_ACCOUNT;
    if (!(Number(amount) > 0)) throw NO_DEPOSIT;
    return c.json({ id: randomUUID() });
  });

  return router;
}

const NO_SUCH_AGENT = new Refusal('INVALID_AGENT', {
  fr: 'Ce code agent n’existe pas.',
  en: 'There is no agent with this code.',
});
const NO_ACCOUNT = new Refusal('NO_ACCOUNT', new NoMoneyAccount().texts);
const NO_DEPOSIT = new Refusal('NO_DEPOSIT', {
  fr: 'Ce dépôt n’est pas possible.',
  en: 'This deposit is not possible.',
});
