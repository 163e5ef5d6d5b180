/*
 * Signs a number in with a one-time code and starts its session. The generate route sends the code
 * and validate takes it, handing out the session's token in the response headers. The resolve
 * route trades a link's token for the number and a new code, but starts no session itself.
 */
import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';
import { onceEach, tokenHeaders } from '../calls/guards';
import { CODE_LIFETIME } from '../world/OneTimeCodes';
import type { World } from '../world/World';

/** Proving that a number is one's own. */
export function login(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();
  router.use('/common/otp/*', onceEach(world));

  router.get('/common/configs/otp-expiration', (c) => c.json({ expiration: CODE_LIFETIME }));

  router.post('/common/otp/generate', async (c) => {
    const { msisdn, deviceId } = await c.req.json();
    // Read before the code goes out, so that a lookup that fails ends the request with nothing
    // sent.
    const { customerClass } = world.customer(msisdn);
    world.codes.send(msisdn, deviceId);
    return c.json({ message: customerClass });
  });

  router.post('/common/otp/validate', async (c) => {
    const { msisdn, token, deviceId } = await c.req.json();
    // Has to stay ahead of the session's start, as only a throw from here keeps a wrong code from
    // signing in.
    world.codes.take(msisdn, token);
    const session = world.sessions.start(world.customer(msisdn), deviceId);
    return c.json({ message: 'OK' }, 200, tokenHeaders(session.token));
  });

  router.post('/common/otp/resolve', async (c) => {
    const { token, deviceId } = await c.req.json();
    const { msisdn } = world.customer(world.codes.takeLink(token, deviceId));
    return c.json({ msisdn, token: world.codes.newCode(msisdn) });
  });

  // A test number ends like a customer's own: 8695 0001 signs 7100 0001 in.
  router.post('/common/access/test-suite-auth', async (c) => {
    const { code, deviceId } = await c.req.json();
    const customer = world.customer(String(code).replace(/^8695/, '7100'));
    const session = world.sessions.start(customer, deviceId);
    return c.json(
      { msisdn: customer.msisdn, classType: customer.customerClass },
      200,
      tokenHeaders(session.token),
    );
  });

  return router;
}
