/*
 * Checks that the route tables and the service catalogue agree, since they are written down
 * separately. The tests walk in both directions: from a service's `url` through `findRoute` to its
 * page, and from each page through `servicesAt` back to the services that close it. Exceptions are
 * spelled out as exact lists, so a new one fails a test until it is entered with intent.
 */
import { expect, test } from 'vitest';
import { usesOf } from '../../catalogue/countedKeys';
import { builtInServices } from '../../catalogue/services/builtInServices';
import { ENTRANCES } from '../../catalogue/services/furtherPages';
import { withSharers } from '../../catalogue/services/hubs';
import { servicesAt } from '../../catalogue/services/servicesAt';
import texts from '../../catalogue/texts.json';
import type { AppModule } from '../../core/navigation/AppModule';
import { splitAddress } from '../../core/navigation/address';
import { findRoute } from '../../core/navigation/findRoute';
import { ServiceKeyGuard } from '../guards/ServiceKeyGuard';
import { rootModule } from './rootModule';

test('the catalogue knows whose uses are counted on a page', () => {
  // The keys of the `ServiceKeyGuard`s on the page at `url`. An address without a route, or a
  // route without guards, yields an empty list instead of an error.
  const countedFor = (url: string) => {
    const route = findRoute(rootModule, splitAddress(url).path);
    const guards = route && 'guards' in route ? route.guards : [];
    return guards.filter((guard) => guard instanceof ServiceKeyGuard).map(({ serviceKey }) => serviceKey);
  };
  // A service is a stranger if its page counts uses, but none under a key that `usesOf` credits to
  // it. Each key is tried with a single use, `{ [key]: 1 }`, so a result of 0 means that the key
  // is not its own. Pages that count nothing are passed over.
  const strangers = [...builtInServices.values()].filter(({ id, url }) => {
    const keys = countedFor(url);
    return keys.length > 0 && !keys.some((key) => usesOf(id, { [key]: 1 }));
  });
  // The first has the page of another service, the second is a part of one that is no service.
  expect(strangers.map(({ id }) => id)).toEqual([
    'ZMY.SERVICES.PAY_WITH_QRCODE',
    'ZMY.CORVANEPRODUCT.FO.SUIVI_CONSO',
  ]);
});

test('every service has a name and a page of its own', () => {
  const services = [...builtInServices.values()];
  expect(services.filter(({ translationKey }) => !(translationKey in texts))).toEqual([]);

  // The `{}` stands in for an address without a route, because `in` throws on null or undefined.
  const hasPage = (url: string) => 'page' in (findRoute(rootModule, splitAddress(url).path) ?? {});
  const homeless = services.filter(({ url }) => !hasPage(url)).map(({ id }) => id);
  // Offered in other countries; here a tap on them says that they are not available.
  expect(homeless).toEqual(['ZMY.SERVICES.TRAVEL', 'TELCO.SERVICES.FIXE.BILLING_POSTPAID']);
  // As the operator's advertisements call the customer's points.
  expect(hasPage('/loyalty')).toBe(true);
});

/** Whatever the operator closes. Every other page has to be closed with a service: `FURTHER_PAGES` says so. */
const ALWAYS_OPEN: Readonly<Record<string, string>> = {
  '/home/:deeplink': 'where everybody lands',
  '/confirm/trx/:id': 'home, with the question about a withdrawal that an agent has begun',
  '/trx/:id': 'the same',
  '/welcome': 'for newcomers',
  '/onboarding': 'for newcomers',
  '/login': 'the way in',
  '/auth': 'the way in',
  '/zms-links/auth': 'the way in',
  '/handle/:deeplink': 'names another page, which is asked itself',
  '/mini-services/:app/:page': 'goes by the published service that it belongs to',
  '/notifications': 'the customer’s own messages',
  '/search': 'leads to services, which are asked themselves',
  '/account': 'the customer’s own lines, and the way out',
  '/account/zmy/reset-pin': 'a PIN that the operator has sent has to be replaced',
  '/telco/suivi-conso': 'what is left on the customer’s own line',
  '/telco/suivi-conso/detailed-with-chart': 'the same',
  '/help/chatbot': 'help, above all with what is closed',
  '/marketplace/my-order': 'what the customer has paid for',
  '/marketplace/my-tickets': 'what the customer has paid for',
  '/marketplace/digital-services': 'what the customer pays for, and the way out of it',
  '/marketplace/adress-delivery': 'where the customer’s orders go',
  '/marketplace/number-delivery': 'who takes them',
  '/marketplace/delivery-itinerary': 'orders are on their way',
  '/marketplace/qrcode-validation': 'tickets have been sold',
  '/marketplace/shop-cgu': 'the terms of what was bought',
  '/marketplace/shop-legal': 'whom to complain to',
};

test('every page is closed with a service, or there is a reason why not', () => {
  const free = pagesOf(rootModule).filter((path) => !servicesAt(path).length);
  // Equality works both ways: an unclosed page without a reason fails, and so does a reason whose
  // page has gone or has been given a service. Both sides are sorted because the order of the rows
  // doesn't matter.
  expect(free.sort()).toEqual(Object.keys(ALWAYS_OPEN).sort());
});

test('services that have one page know of each other: the operator’s rules for any of them hold there', () => {
  for (const { id, url } of builtInServices.values()) {
    const sharers = servicesAt(splitAddress(url).path).map((each) => each.id);
    // The order counts here as well, since `toEqual` compares arrays item by item. Services in
    // `ENTRANCES` are exempt from the comparison.
    if (!ENTRANCES.includes(id)) expect(withSharers(id)).toEqual(sharers);
  }
});

/**
 * Collects the full paths of all pages, going down into mounted tables with the path so far in
 * `before`. Parameters such as `:id` stay as written.
 */
function pagesOf(module: AppModule, before = ''): string[] {
  return [...module.routes.values()].flatMap((entry) => {
    // Paths bring slashes of their own, so doubled ones are merged and a last one is cut:
    // `/e-sports` and `/streaming/` first give `/e-sports//streaming/`, then
    // `/e-sports/streaming`.
    const path = `${before}/${entry.path}`.replace(/\/+/g, '/').replace(/\/$/, '');
    return 'module' in entry ? pagesOf(entry.module, path) : path;
  });
}
