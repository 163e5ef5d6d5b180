/*
 * Lets a shop's courier look up an order, have a code sent to its contact, and close the order
 * with that code. The routes share find, which sees only lines without an end, so lines that have
 * been delivered can't be found or closed again. send-otp comes before validateSignature, and both
 * hand on the order or line number as text together with the code's business.
 */
import { Hono } from 'hono';
import { type ApiEnv, languageOf } from '../calls/guards';
import { onlyShopTeam } from '../calls/onlyShopTeam';
import type { OrderLine, ShopOrder } from '../marketplace/ShopOrder';
import type { World } from '../world/World';

/** For whoever brings the orders. */
export function deliveries(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>().basePath('/market/commande');
  // Comes before the routes because Hono runs handlers in the order in which they were registered.
  router.use(onlyShopTeam('delivery-itinerary'));

  /** By the number of a line, or of the whole order. */
  const find = (number: unknown): { order: ShopOrder; lines: OrderLine[] } | undefined => {
    // The orders of all visitors are searched, since the courier isn't the one who ordered.
    const all = world.marketplace.visitors.flatMap(({ orders }) => orders);
    for (const order of all) {
      // The order's number matches each of its lines, a line's number that line. If the first of
      // two lines has ended, the order's number gives just the second.
      const lines = order.lines.filter((line) => [line.number, order.number].includes(String(number)));
      const open = lines.filter(({ end }) => !end);
      // An order with no open match is passed over, so lines is never empty in a result and
      // callers may read lines[0].
      if (open.length) return { order, lines: open };
    }
    return undefined;
  };

  router.get('/get-by-num/:number', (c) => {
    const found = find(c.req.param('number'));
    if (!found) return c.json({ responseStatus: 'KO', data: null });
    const { order, lines } = found;
    const { firstName, lastName } = world.customer(order.customer);
    return c.json({
      responseStatus: 'OK',
      data: {
        orderLineNumber: lines[0]!.number,
        orderDate: new Date(order.date).toISOString(),
        numClient: order.contact,
        client: `${firstName} ${lastName}`,
        address: order.address,
        latitude: order.latitude,
        longitude: order.longitude,
      },
    });
  });

  router.post('/send-otp', async (c) => {
    const { numOrder } = await c.req.json();
    const found = find(numOrder);
    if (!found) return c.json({ message: '' });
    // Whomever the agent names: it proves nothing unless the customer gets it.
    world.sendDeliveryCode(found.order.contact, String(numOrder));
    return c.json({ responseStatus: 'OK', message: SENT[languageOf(c)] });
  });

  router.post('/validateSignature', async (c) => {
    const { numCommande, otp } = await c.req.json();
    const found = find(numCommande);
    // The code is tried only once an open line has been found, so an unknown number doesn't reach
    // take.
    if (!found || !world.deliveryCodes.take(String(numCommande), otp))
      return c.json({ responseStatus: 'KO' });
    // Ends only the lines that were found: delivering one by its own number leaves the rest of the
    // order open.
    for (const line of found.lines) line.end = 'DELIVERED';
    return c.json({ responseStatus: 'OK' });
  });

  return router;
}

const SENT = { fr: 'Le client a reçu un code.', en: 'The customer has received a code.' };
