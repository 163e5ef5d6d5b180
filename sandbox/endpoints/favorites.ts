/*
 * Keeps customers' favorites in memory, one list per customer for all keys together. The routes
 * that change something read the list through all, build a new one and hand it to keep, which
 * stores it whole and returns only the entries of the key concerned. An entry is identified by key
 * and value together. The lists belong to one call of favorites, so another call starts without
 * them.
 */
import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';
import { type Customer, demoCustomers } from '../world/customers';
import { AGENTS, type Payee, SHOPS } from '../world/shops';

interface Favorite {
  key: string;
  value: string;
  name: string;
  extra: Record<string, unknown> | null;
}

/** What customers keep for the next time, newest first. Each change answers with the list that it leaves. */
export function favorites(): Hono<ApiEnv> {
  // Keyed by the customer object, not the number, so a list is found again only through the same
  // object.
  const kept = new WeakMap<Customer, Favorite[]>();
  // Demo entries appear only until a list has been kept. An emptied list still counts as kept, so
  // deleted demo entries don't come back.
  const all = (customer: Customer) => kept.get(customer) ?? demoFavorites(customer);
  // Expects the customer's whole list. Given only the entries of one key, it would drop all
  // others.
  const keep = (customer: Customer, key: string, list: Favorite[]) => {
    kept.set(customer, list);
    return list.filter((favorite) => favorite.key === key);
  };
  const router = new Hono<ApiEnv>();

  router.get('/favorites', (c) => {
    const list = all(c.get('session').customer);
    return c.json(list.filter(({ key }) => key === c.req.query('code')));
  });

  router.post('/favorites', async (c) => {
    const { customer } = c.get('session');
    const added: Favorite = await c.req.json();
    // Taking out an equal entry first means that adding it again updates it and moves it to the
    // front.
    const others = all(customer).filter(({ key, value }) => key !== added.key || value !== added.value);
    return c.json(keep(customer, added.key, [added, ...others]));
  });

  router.put('/favorites/:key', async (c) => {
    const { customer } = c.get('session');
    const { key } = c.req.param();
    const changed: Favorite = await c.req.json();
    // A changed entry keeps its place and is replaced as a whole by the body. If no entry matches,
    // the list stays as it was.
    const isChanged = (each: Favorite) => each.key === key && each.value === changed.value;
    return c.json(
      keep(
        customer,
        key,
        all(customer).map((each) => (isChanged(each) ? changed : each)),
      ),
    );
  });

  router.post('/favorites/bulk-add', async (c) => {
    const { customer } = c.get('session');
    const chosen: Favorite[] = await c.req.json();
    // The first entry's key stands for the whole request. Earlier entries under that key are
    // dropped unless chosen again, while those under other keys stay behind the new ones.
    const key = chosen[0]?.key ?? '';
    return c.json(keep(customer, key, [...chosen, ...all(customer).filter((each) => each.key !== key)]));
  });

  router.delete('/favorites/:key/:value', (c) => {
    const { customer } = c.get('session');
    const { key, value } = c.req.param();
    // Both parts must match for an entry to go, so the same value under another key is kept.
    const left = all(customer).filter((favorite) => favorite.key !== key || favorite.value !== value);
    return c.json(keep(customer, key, left));
  });

  return router;
}

const home = { initial: '267', country: 'bw', countryName: 'Botswana' };
const ghana = { initial: '233', country: 'gh', countryName: 'Ghana' };

/** Whoever had a money account before the demo. Newcomers have paid nobody yet. */
const OLD_HANDS = new Set(demoCustomers().flatMap(({ msisdn, wallets }) => (wallets.length ? msisdn : [])));

/**
 * Customers don't find themselves among the people: 71000002 gets the other two, followed by up to
 * two shops and one agent.
 */
function demoFavorites({ msisdn }: Customer): Favorite[] {
  if (!OLD_HANDS.has(msisdn)) return [];
  const people = [
    ['71000002', 'Thabo Moeti', { ...home, initials: 'TM' }],
    ['71000003', 'Lesedi Tau', { ...home, initials: 'LT' }],
    ['+233201234567', 'Ama Mensah', { ...ghana, initials: 'AM' }],
  ] as const;
  // The payee's code becomes the value by which the favorite is later found, changed or deleted.
  const kept = (key: string, { code: value, name }: Payee) => ({ key, value, name, extra: null });
  return [
    ...people
      .filter(([value]) => value !== msisdn)
      .map(([value, name, extra]) => ({ key: 'FAVS.SERVICE.ZMY_TRANSFERT', value, name, extra })),
    ...SHOPS.slice(0, 2).map((shop) => kept('FAVS.SERVICE.MERCHANTS', shop)),
    ...AGENTS.slice(0, 1).map((agent) => kept('FAVS.SERVICE.CASHOUT', agent)),
  ];
}
