import { Hono } from 'hono';
import type { ApiEnv } from '../guards';
import type { World } from '../World';

interface Invitee {
  contactId: string;
  phoneNumbers: { value: string }[];
}

export function sponsoring(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  /** Whoever has no Corvane number yet can be invited. */
  router.post('/sponsoring/check-client', async (c) => {
    const people: Invitee[] = await c.req.json();
    const isCustomer = ({ phoneNumbers }: Invitee) =>
      phoneNumbers.some(({ value }) => world.customers.has(value));
    return c.json(people.filter((each) => !isCustomer(each)).map(({ contactId }) => ({ contactId })));
  });

  return router;
}
