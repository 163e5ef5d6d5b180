import { expect, it } from 'vitest';
import { AppModule, findSubModule, type RouteEntry } from './AppModule';
import { findRoute } from './findRoute';
import type { Guard } from './route';

const outer: Guard = { check: async () => 'allowed' };
const inner: Guard = { check: async () => 'allowed' };

function moduleOf(rows: Record<string, RouteEntry>): AppModule {
  return new AppModule(new Map(Object.entries(rows)));
}

function page(path: string, name: string, guards: Guard[] = []): RouteEntry {
  return { path, page: { load: async () => () => null, settings: { name } }, guards };
}

const bills = moduleOf({ list: page('/list', 'bills') });
const money = moduleOf({
  cashin: page('/cashin', 'cash in', [inner]),
  bills: { path: '/bills/', module: bills, guards: [] },
  any: page('/:id', 'any'),
});
const root = moduleOf({
  home: { path: '/home', module: moduleOf({ home: page('/', 'home') }), guards: [] },
  auth: { path: '/', module: moduleOf({ login: page('/login', 'login') }), guards: [] },
  money: { path: '/money', module: money, guards: [outer] },
});

it.each([
  ['/home', 'home', {}],
  ['/home/', 'home', {}],
  ['/login', 'login', {}],
  ['/money/cashin/', 'cash in', {}],
  ['/money/bills/list', 'bills', {}],
  ['/money/a%20b', 'any', { id: 'a b' }],
  ['/money/100%', 'any', { id: '100%' }],
])('%s opens the page "%s"', (path, name, params) => {
  const found = findRoute(root, path);
  expect(found).toMatchObject({ page: { settings: { name } }, params });
});

it('asks the guards of the enclosing modules first', () => {
  const found = findRoute(root, '/money/cashin');
  expect(found && 'guards' in found && found.guards).toEqual([outer, inner]);
});

it('leads home from a module that has no page of its own, and nowhere from an unknown address', () => {
  expect(findRoute(root, '/')).toEqual({ redirect: '/home' });
  expect(findRoute(root, '/home/a/b')).toBeUndefined();
  expect(findRoute(root, '/nothing')).toBeUndefined();
});

it('finds modules by dotted keys', () => {
  expect(findSubModule(root, 'money.bills')).toBe(bills);
  for (const key of ['', 'nothing', 'money.cashin', 'money..bills', 'money.bills.list'])
    expect(findSubModule(root, key)).toBeUndefined();
});
