import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';
import type { World } from '../world/World';

/** What pages of the operator's ask about the customer. */
export function identity(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.get('/me', (c) => c.json({ msisdn: c.get('session').customer.msisdn }));

  router.post('/wallet-manager/zmy/check-client-infos', async (c) => {
    const session = c.get('session');
    world.sessions.checkPin(session, (await c.req.json()).secret);
    const { firstName, lastName, msisdn } = session.customer;
    return c.json({ firstName, lastName, msisdn });
  });

  /** For partners who read PINs in a way of their own. */
  router.get('/encrypt-pin', (c) => {
    world.sessions.checkPin(c.get('session'), c.req.query('pin'));
    return c.json({ encodedPin: btoa(String(c.req.query('pin'))), em: '1' });
  });

  return router;
}
