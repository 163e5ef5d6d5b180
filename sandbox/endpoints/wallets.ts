import { Hono } from 'hono';
import { type ApiEnv, languageOf } from '../calls/guards';
import { MAIN_WALLET } from '../world/Ledger';
import { NoMoneyAccount, Refusal } from '../world/Refusal';
import type { World } from '../world/World';

export function wallets(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.post('/wallet-manager/checkSecret', async (c) => {
    world.sessions.checkPin(c.get('session'), (await c.req.json()).secret);
    return c.json({ message: 'OK' });
  });

  router.post('/wallet-manager/zmy/wallets', (c) => {
    const { wallets } = c.get('session').customer;
    if (!wallets.length) throw new NoMoneyAccount();
    return c.json(wallets.map((wallet) => ({ ...wallet, grade: 'STANDARD', currency: 'BWP' })));
  });

  // A refusal comes as the error of the main wallet's row, not as a failed request.
  router.post('/wallet-manager/zmy/balances', async (c) => {
    const { customer } = c.get('session');
    if (!customer.wallets.length) throw new NoMoneyAccount();
    const { pin, wallets } = await c.req.json();
    try {
      world.sessions.checkPin(c.get('session'), pin);
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      return c.json([{ code: MAIN_WALLET, error: error.textIn(languageOf(c)) }]);
    }
    const asked: string[] = wallets.map((wallet: { code: unknown }) => String(wallet.code));
    const lines = customer.wallets.map(({ code, name }) => ({
      code,
      name,
      balance: world.ledger.balance({ msisdn: customer.msisdn, wallet: code }),
      currency: 'BWP',
    }));
    return c.json(lines.filter(({ code }) => asked.includes(code)));
  });

  return router;
}
