/*
 * Builds the routes that turn a subscriber number into a QR code and back, and that let a customer
 * accept a waiting card. A person's code is computed by codeOf from the number, so it isn't
 * stored, and resolving one means computing the codes of the customers until one matches. Shops
 * and agents are matched by the text that qrTextOf gives for them. The card routes share the
 * hasNewCard flag of the session's customer: one reads it, the other clears it.
 */
import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';
import { Refusal } from '../world/Refusal';
import { AGENTS, type Payee, qrTextOf, SHOPS } from '../world/shops';
import type { World } from '../world/World';

/** QR codes and who is behind them: customers, shops and agents. Also cards that agents hand out. */
export function cards(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.get('/userId', (c) => {
    const { msisdn, firstName, lastName } = c.get('session').customer;
    return c.json({
      code: codeOf(msisdn),
      msisdn,
      userName: `${firstName} ${lastName}`,
      type: 'USER',
      extraData: JSON.stringify({ key: c.get('session').token.slice(0, 32) }),
    });
  });

  router.get('/userId/resolve/:code', (c) => {
    // Codes are compared, not parsed: the number 71000001 is found by YW71000001 and by nothing
    // else.
    const found = [...world.customers.values()].find(({ msisdn }) => codeOf(msisdn) === c.req.param('code'));
    if (!found) throw UNKNOWN_QR;
    return c.json({ msisdn: found.msisdn, userName: `${found.firstName} ${found.lastName}` });
  });

  router.post('/userId/resolve-qr', async (c) => {
    const { struct, type } = await c.req.json();
    // The scanned text isn't decoded. Each candidate's own text is built for the same type, and
    // struct must equal it character for character.
    const isMeant = (payee: Payee) => qrTextOf(payee, type) === struct;
    // Whatever isn't MERCHANT is looked up among the agents, and the answer below makes the same
    // split.
    const payee = (type === 'MERCHANT' ? SHOPS : AGENTS).find(isMeant);
    if (!payee) throw UNKNOWN_QR;
    const { code, name, agentCode, redirect } = payee;
    return c.json({
      content:
        type === 'MERCHANT'
          ? { merchantName: name, merchantCode: code, agentCode, redirect }
          : { userName: name, msisdn: code, redirect },
    });
  });

  // Answers with the text true or false, not a boolean. A customer without the flag counts as
  // having no card.
  router.get('/userId/shouldConfirmCardAssociation', (c) =>
    c.json({ message: String(c.get('session').customer.hasNewCard ?? false) }),
  );

  router.post('/userId/confirmAssociation', async (c) => {
    const { customer } = c.get('session');
    // The result isn't used, so only a throw from checkPin keeps the lines below from running.
    world.sessions.checkPin(c.get('session'), (await c.req.json()).secret);
    if (!customer.hasNewCard) throw NO_NEW_CARD;
    // From here on a second confirmation ends in NO_NEW_CARD.
    customer.hasNewCard = false;
    return c.json({ message: 'OK' });
  });

  return router;
}

function codeOf(msisdn: string): string {
  return `YW${msisdn}`;
}

const UNKNOWN_QR = new Refusal('INVALID_QR', {
  fr: 'INVALID QR CODE',
  en: 'INVALID QR CODE',
});
const NO_NEW_CARD = new Refusal('NO_NEW_CARD', {
  fr: 'Aucune carte n’attend votre confirmation.',
  en: 'No card is waiting for you to confirm it.',
});
