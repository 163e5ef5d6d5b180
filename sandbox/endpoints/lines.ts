/*
 * Ties further numbers to the session's customer and moves the session between them. A number gets
 * a code, and handing that code back adds it to the family; switching then accepts only numbers
 * that the family lists.
 */
import { Hono } from 'hono';
import { type ApiEnv, NOT_YOURS } from '../calls/guards';
import { furtherLine } from '../world/customers';
import { CODE_LIFETIME } from '../world/OneTimeCodes';
import type { World } from '../world/World';

/** People with more than one number. */
export function lines(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.get('/customers/attached-numbers', (c) =>
    c.json(world.families.linesOf(c.get('session').customer.msisdn)),
  );

  router.get('/attach/send-otp', (c) => {
    world.codes.send(world.line(c.req.query('msisdn') ?? ''));
    return c.json({ expiryTime: CODE_LIFETIME });
  });

  router.post('/attach', async (c) => {
    const { msisdn, code } = await c.req.json();
    // Its result isn't used, so a wrong code can stop the attaching only by throwing here, ahead
    // of the changes below.
    world.codes.take(msisdn, code);
    const { customer } = c.get('session');
    world.families.add(customer.msisdn, msisdn);
    // A number that is a customer already keeps its own record.
    if (!world.customers.has(msisdn)) world.customers.set(msisdn, furtherLine(customer, msisdn));
    return c.json({ message: 'OK' });
  });

  router.delete('/un-attach', (c) => {
    world.families.remove(c.get('session').customer.msisdn, c.req.query('msisdn') ?? '');
    return c.json({ message: 'OK' });
  });

  router.get('/switch-to/:number', (c) => {
    const session = c.get('session');
    const number = c.req.param('number');
    if (!world.families.linesOf(session.customer.msisdn).includes(number)) throw NOT_YOURS;
    world.sessions.changeLine(session, world.customer(number));
    return c.json({ message: 'OK' });
  });

  return router;
}
