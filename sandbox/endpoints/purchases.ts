/*
 * Sells bundles and airtime for phone lines and passes airtime from one line to another. Each
 * route works out who pays, from which wallet and to which purse, then leaves the booking to
 * takePayment. What has to follow a payment sits in booked: a bundle's allowances, or the loan
 * that a top-up pays back.
 */
import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';
import { takePayment } from '../calls/takePayment';
import { offerBoughtWith } from '../offers/tree';
import { AIRTIME, outside } from '../world/Ledger';
import { payLoanBack } from '../world/loans';
import { Refusal } from '../world/Refusal';
import type { World } from '../world/World';

/** Airtime and bundles for phone lines. */
export function purchases(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.post('/purchase-manager/purchase/bundle', async (c) => {
    const order = await c.req.json();
    // Orders come in two shapes, nested under sender and receiver or flat; the nested fields win
    // where both are present.
    const payer = order.sender?.msisdn ?? order.senderMsisdn;
    const receiver = world.line(order.receiver?.msisdn ?? order.receiverMsisdn);
    const from = order.walletCode ?? order.wallet;
    const code = order.sender?.ippCode ?? order.pricePlanIndex;
    const bundle = offerBoughtWith(code, from === AIRTIME, receiver === payer);
    // The price sent must equal the offer's, so a page with an outdated price sells nothing.
    // Number lets the text “10” match 10, and a missing price becomes NaN, which matches none.
    if (!bundle || Number(order.price ?? order.amount) !== bundle.price) throw NO_SUCH_OFFER;
    return takePayment(c, world, {
      service: 'BUNDLE',
      rulesOf: bundle.soldBy,
      payer,
      from,
      to: outside('Corvane'),
      amount: bundle.price,
      pin: order.pin ?? order.encodedPin,
      booked: () => world.allowances.give(receiver, bundle.gives, bundle.days),
    });
  });

  router.post('/purchase-manager/purchase/credit', async (c) => {
    const { msisdn, receiver, amount, walletCode, pin } = await c.req.json();
    return takePayment(c, world, {
      service: 'TOPUP',
      payer: msisdn,
      from: walletCode,
      to: { msisdn: world.line(receiver), wallet: AIRTIME },
      amount,
      pin,
      asksBeforeRepeating: true,
      booked: ({ id, from, to }) => {
        // Works on the line that got the airtime, whereas newBalance is that of the wallet that
        // paid.
        payLoanBack(world, to);
        return { txnid: id, newBalance: world.ledger.balance(from) };
      },
    });
  });

  router.post('/wallet-manager/transaction/telco/p2p', async (c) => {
    const { msisdn, receiver, amount, secret } = await c.req.json();
    // Checked here because takePayment gets no pin for this transfer.
    world.sessions.checkLinePin(c.get('session'), secret);
    return takePayment(c, world, {
      service: 'P2P_AIRTIME',
      rulesOf: 'TELCO.SERVICES.P2P',
      payer: msisdn,
      from: AIRTIME,
      to: { msisdn: world.line(receiver), wallet: AIRTIME },
      amount,
      booked: () => ({ message: 'OK' }),
    });
  });

  return router;
}

export const NO_SUCH_OFFER = new Refusal('NO_SUCH_OFFER', {
  fr: 'Cette offre n’existe plus à ce prix.',
  en: 'This offer is no longer sold at this price.',
});
