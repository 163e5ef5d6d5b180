/*
 * Gives customers two lists of their own, addresses and phone numbers, with the same routes to
 * read, add and delete. The loop over BOOKS registers them: name picks the list on the marketplace
 * visitor, and field decides what counts as a duplicate.
 */
import { type Context, Hono } from 'hono';
import { type ApiEnv, languageOf } from '../calls/guards';
import type { World } from '../world/World';

/** Each with the field that tells its entries apart. */
const BOOKS = [
  { path: '/client-address', name: 'addresses', field: 'address' },
  { path: '/client-msisdn', name: 'numbers', field: 'msisdn' },
] as const;

const KNOWN = { fr: 'Vous l’avez déjà dans votre liste.', en: 'This is on your list already.' };

/** Where customers want their orders, and whom to call there. */
export function deliveryBooks(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>().basePath('/market');
  const visitor = (c: Context<ApiEnv>) => world.marketplace.visitor(c.get('session').customer.msisdn);

  for (const { path, name, field } of BOOKS) {
    router.get(path, (c) => c.json(visitor(c)[name]));

    router.post(`${path}/add`, async (c) => {
      const entry = await c.req.json();
      const entries = visitor(c)[name];
      // The comparison is exact, so an address in other capitals is a new entry.
      if (entries.some((each) => each[field] === entry[field]))
        return c.json({ responseStatus: 'KO', message: KNOWN[languageOf(c)] });
      // The id comes after the spread, so it replaces any id in the request.
      entries.push({ ...entry, id: world.marketplace.newId() });
      return c.json({ responseStatus: 'OK', message: 'OK' });
    });

    router.get(`${path}/delete/:id`, (c) => {
      const own = visitor(c);
      // An unknown id removes nothing and still answers OK.
      own[name] = own[name].filter(({ id }) => String(id) !== c.req.param('id'));
      return c.json({ responseStatus: 'OK' });
    });
  }

  return router;
}
