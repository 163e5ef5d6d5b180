import { Hono } from 'hono';
import { PUSH_APP_KEY } from '../appSettings';
import { type ApiEnv, NOT_YOURS } from '../guards';
import { inboxKeyOf, uniqueIdOf } from '../push/keys';

/** The push service lets nobody read a customer's messages without such a key. */
export function pushKeys(): Hono<ApiEnv> {
  return new Hono<ApiEnv>().get('/batch/generate-key', (c) => {
    const { msisdn } = c.get('session').customer;
    if (c.req.query('clientId') !== PUSH_APP_KEY + uniqueIdOf(msisdn)) throw NOT_YOURS;
    return c.json({ hash: inboxKeyOf(msisdn) });
  });
}
