/*
 * Looks up a shop by its code and takes payments for it. The payment route finds the shop again
 * and holds the given fee against the tariff before it calls takePayment, so it doesn't depend on
 * check-merchant-code having been called first.
 */
import { Hono } from 'hono';
import { checkFee } from '../calls/checkFee';
import type { ApiEnv } from '../calls/guards';
import { takePayment } from '../calls/takePayment';
import { Refusal } from '../world/Refusal';
import { findPayee, SHOPS } from '../world/shops';
import type { World } from '../world/World';
import { feeFor } from './tariffs';

const SMALL_TRADER = 8;

/** Money for a shop, which is known by its code. */
export function shopPayments(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.get('/wallet-manager/check-merchant-code', (c) => {
    const shop = findPayee(SHOPS, c.req.query('code'));
    if (!shop) return c.json({ valid: false });
    const { name: nomCourt, agentCode, redirect, isClosed = false } = shop;
    // A closed shop is still described, but as not valid. One with a redirect counts as valid
    // here, although the payment route refuses it.
    return c.json({ valid: !isClosed, nomCourt, agentCode, redirect });
  });

  router.post('/payment-manager/zmy/merch-pay/one-step', async (c) => {
    const { marchandCode, msisdn, amount, pin, fee, wallet } = await c.req.json();
    const shop = findPayee(SHOPS, marchandCode);
    if (!shop || shop.isClosed || shop.redirect) throw NO_SUCH_SHOP;
    // Customers may take over what the shop pays for its money; nobody has to.
    checkFee(fee, feeFor(Number(amount), 'MERCHPAY', 'Compte principal'));
    return takePayment(c, world, {
      service: 'MERCHPAY',
      rulesOf: 'BOTTOM_NAVBAR.QR_CODE',
      payer: msisdn,
      from: wallet,
      to: shop.purse,
      amount,
      fee: Number(fee),
      pin,
      asksBeforeRepeating: true,
      booked: ({ id, from }) => {
        const newBalance = world.ledger.balance(from);
        // The length of the code decides the shape of the answer: eight characters get txnId and
        // trid, any other length gets txnid in small letters. String makes this work for a code
        // sent as a number too.
        return String(marchandCode).length === SMALL_TRADER
          ? { status: '200', txnId: id, trid: id, message: 'OK', newBalance }
          : { txnid: id, newBalance };
      },
    });
  });

  return router;
}

const NO_SUCH_SHOP = new Refusal('INVALID_MERCHANT', {
  fr: 'Ce commerçant ne peut pas être payé.',
  en: 'This merchant can’t be paid.',
});
