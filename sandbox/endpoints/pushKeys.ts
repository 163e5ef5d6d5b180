import { Hono } from 'hono';
import { type ApiEnv, NOT_YOURS } from '../calls/guards';
import { careThreadOf, inboxOf, keyTo } from '../push/keys';
import type { World } from '../world/World';

/** Neither the push service nor customer care lets anybody read a customer's messages without such a key. */
export function pushKeys(world: World): Hono<ApiEnv> {
  return new Hono<ApiEnv>().get('/batch/generate-key', (c) => {
    const { msisdn } = c.get('session').customer;
    const { clientId = '' } = c.req.query();
    if (![inboxOf(msisdn, world), careThreadOf(msisdn)].includes(clientId)) throw NOT_YOURS;
    return c.json({ hash: keyTo(clientId) });
  });
}
