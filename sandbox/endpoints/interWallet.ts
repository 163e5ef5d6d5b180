/*
 * Books a move between two wallets: the request names both by code, but the receiving purse is
 * built from the session's customer, so no receiver's number is read from the request.
 */
import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';
import { ownPurse, takePayment } from '../calls/takePayment';
import type { World } from '../world/World';

/** Money that a customer moves between wallets of their own. */
export function interWallet(world: World): Hono<ApiEnv> {
  return new Hono<ApiEnv>().post('/wallet-manager/transaction/zmy/inter-wallet', async (c) => {
    const { sender, receiver, amount, pin } = await c.req.json();
    return takePayment(c, world, {
      service: 'INTERWALLET',
      payer: sender.msisdn,
      from: String(sender.wallet.code),
      to: ownPurse(c.get('session').customer, String(receiver.wallet.code)),
      amount,
      pin,
    });
  });
}
