import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';

/** What a line has earned by being used. */
export function loyalty(): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.get('/loyalty/points', (c) => {
    const { msisdn, loyaltyPoints } = c.get('session').customer;
    return c.json(loyaltyPoints === undefined ? null : { msisdn, pointTelco: String(loyaltyPoints) });
  });

  return router;
}
