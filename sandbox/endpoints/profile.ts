/*
 * Tells who a customer is, from the session's customer or, in is-client, from any number asked
 * about. An empty list of wallets means that there is no money account, which the profile and
 * grade routes answer by throwing NoMoneyAccount.
 */
import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';
import { NoMoneyAccount } from '../world/Refusal';
import type { World } from '../world/World';

/** Who a customer is, on the line and on the money account. */
export function profile(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  // The identifiers are derived from the number: 71000001 gives the id C71000001, the card
  // 471000001 and the PUK 91000001.
  router.get('/customers/full-data', (c) => {
    const { msisdn, firstName, lastName, birthDate, customerClass } = c.get('session').customer;
    return c.json({
      msisdn,
      info: {
        id: `C${msisdn}`,
        firstname: firstName,
        lastname: lastName,
        birthDate,
        numbers: [msisdn],
        individualIdentification: { cardType: 'OMANG', cardId: `4${msisdn}` },
      },
      offer: { offerName: 'Yondo Libre', offerId: 'LIBRE', offerType: 'PREPAID', clientCode: msisdn },
      puk: `9${msisdn.slice(1)}`,
      class: customerClass,
    });
  });

  router.post('/profil/get-client-profils', (c) => {
    const { wallets, isMerchant = false, customerClass } = c.get('session').customer;
    if (!wallets.length) throw new NoMoneyAccount();
    return c.json({
      inProfil: { message: customerClass },
      ZmyProfilResult: { isZmyClient: true, isMarchand: isMerchant },
    });
  });

  // Asked about other people too, before money is sent to them.
  router.get('/wallet-manager/zmy/is-client', (c) => {
    // Three outcomes: an unknown number, or one without wallets whose class isn't CQL, throws; a
    // CQL customer without wallets gets a plain false; whoever has wallets gets the full answer.
    const customer = world.customers.get(c.req.query('msisdn') ?? '');
    // Of people from other networks the money platform has never heard.
    if (customer?.customerClass !== 'CQL' && !customer?.wallets.length) throw new NoMoneyAccount();
    if (!customer.wallets.length) return c.json({ isZmyClient: false });
    // Two separate flags: isBarred goes out under the name isBlocked, while the customer's
    // isBlocked shows only in status.
    const { firstName, lastName, isMerchant = false, isBarred = false, isBlocked } = customer;
    return c.json({
      isZmyClient: true,
      isMarchand: isMerchant,
      isBlocked: isBarred,
      status: isBlocked ? 'USER_BLOCKED' : 'ACTIVE',
      firstName,
      lastName,
    });
  });

  router.get('/wallet-manager/get-grade', (c) => {
    const { wallets, isMerchant } = c.get('session').customer;
    if (!wallets.length) throw new NoMoneyAccount();
    return c.json({ grade: isMerchant ? 'FULL' : 'LTLITESub' });
  });

  router.get('/zmy/self/check-inscription', (c) => c.json({ message: 'OK' }));

  return router;
}
