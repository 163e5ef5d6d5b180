import { Hono } from 'hono';
import type { ApiEnv } from '../guards';
import type { World } from '../World';

/** Payment cards: the code by which a customer is paid, and cards that agents hand out. */
export function cards(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.get('/userId', (c) => {
    const { msisdn, firstName, lastName } = c.get('session').customer;
    return c.json({
      code: `YW${msisdn}`,
      msisdn,
      userName: `${firstName} ${lastName}`,
      type: 'USER',
      extraData: JSON.stringify({ key: c.get('session').token.slice(0, 32) }),
    });
  });

  router.get('/userId/shouldConfirmCardAssociation', (c) => c.json({ message: 'false' }));

  router.post('/userId/confirmAssociation', async (c) => {
    world.checkPin(c.get('session'), (await c.req.json()).secret);
    return c.json({ message: 'OK' });
  });

  return router;
}
