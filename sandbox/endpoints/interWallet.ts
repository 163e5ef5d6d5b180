import { Hono } from 'hono';
import { type ApiEnv, NOT_YOURS } from '../guards';
import type { Purse } from '../Ledger';
import { Refusal } from '../Refusal';
import type { World } from '../World';

interface Side {
  msisdn?: string;
  wallet: { code: number | string };
}

/** Money that a customer moves between wallets of their own. */
export function interWallet(world: World): Hono<ApiEnv> {
  return new Hono<ApiEnv>().post('/wallet-manager/transaction/zmy/inter-wallet', async (c) => {
    const session = c.get('session');
    const { sender, receiver, amount, pin } = await c.req.json();
    world.checkPin(session, pin);

    const ownPurse = ({ msisdn, wallet }: Side): Purse => {
      const { customer } = session;
      if (msisdn && msisdn !== customer.msisdn) throw NOT_YOURS;
      const code = String(wallet.code);
      if (!customer.wallets.some((each) => each.code === code)) throw NO_SUCH_WALLET;
      return { msisdn: customer.msisdn, wallet: code };
    };
    const movement = world.ledger.transfer({
      service: 'INTERWALLET',
      from: ownPurse(sender),
      to: ownPurse(receiver),
      amount: Number(amount),
    });
    return c.json({ txnid: movement.id });
  });
}

const NO_SUCH_WALLET = new Refusal('NO_SUCH_WALLET', {
  fr: 'Ce compte n’existe pas.',
  en: 'There is no such account.',
});
