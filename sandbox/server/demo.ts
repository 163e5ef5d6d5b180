import { Hono } from 'hono';
import type { World } from '../world/World';

const AMOUNT = 50;

/** What others do to a customer, for whoever tries the app alone: addresses to open in another tab. */
export function demo(world: World): Hono {
  return new Hono().get('/withdrawal/:msisdn', (c) => {
    const { msisdn } = world.customer(c.req.param('msisdn'));
    world.startWithdrawal(msisdn, AMOUNT);
    return c.text(`An agent has started a withdrawal of P${AMOUNT} for ${msisdn}.`);
  });
}
