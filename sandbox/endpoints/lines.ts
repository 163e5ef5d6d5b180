import { Hono } from 'hono';
import { type ApiEnv, NOT_YOURS } from '../guards';
import type { World } from '../World';

/** People with more than one number. */
const FAMILIES = [['71000001', '71000004']];

function linesOf(msisdn: string): readonly string[] {
  return FAMILIES.find((numbers) => numbers.includes(msisdn)) ?? [msisdn];
}

export function lines(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.get('/customers/attached-numbers', (c) => c.json(linesOf(c.get('session').customer.msisdn)));

  router.get('/switch-to/:number', (c) => {
    const session = c.get('session');
    const number = c.req.param('number');
    if (!linesOf(session.customer.msisdn).includes(number)) throw NOT_YOURS;
    world.sessions.set(session.id, { ...session, customer: world.customer(number) });
    return c.json({ message: 'OK' });
  });

  return router;
}
