/*
 * Lets the app check that its session belongs to the number it has in mind, end that session, or
 * fetch the customer's unique id.
 */
import { Hono } from 'hono';
import { type ApiEnv, NOT_YOURS } from '../calls/guards';
import { uniqueIdOf } from '../push/keys';
import type { World } from '../world/World';

export function session(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.post('/ping', async (c) => {
    const { msisdn } = await c.req.json();
    // The number in the body is only compared; the customer is whoever the session names.
    if (msisdn !== c.get('session').customer.msisdn) throw NOT_YOURS;
    return c.json({ status: '200' });
  });

  router.post('/disconnect', (c) => {
    world.sessions.end(c.get('session'));
    return c.json({ message: 'OK' });
  });

  router.get('/userUniqueId', (c) => c.json({ message: uniqueIdOf(c.get('session').customer.msisdn) }));

  return router;
}
