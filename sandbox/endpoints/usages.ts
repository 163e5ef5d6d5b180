import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';
import type { Customer } from '../world/customers';

/** How often each customer opens each service, as the app counts it. */
export function usages(): Hono<ApiEnv> {
  const counts = new WeakMap<Customer, unknown>();
  const router = new Hono<ApiEnv>();
  router.get('/ui/usages', (c) => c.json({ services: counts.get(c.get('session').customer) ?? {} }));
  router.post('/ui/usages/syncs', async (c) => {
    counts.set(c.get('session').customer, (await c.req.json()).services);
    return c.json({ message: 'OK' });
  });
  return router;
}
