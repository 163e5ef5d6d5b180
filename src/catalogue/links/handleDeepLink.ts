/*
 * Turns a link from outside into a page of the app: a path such as "/handle/billers" is looked up
 * in the table of short links, and another path is opened as it stands. Short links end either in
 * openPage or in the catalogue, and both get the link's query with FROM_LINK set to the current
 * time. Whatever throws on the way is logged and answered with the home page.
 */
import { configValue } from '../../backend/configValue';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import {
  FROM_LINK,
  isAppRoute,
  joinQuery,
  queryText,
  readQuery,
  splitAddress,
} from '../../core/navigation/address';
import { NavDirection } from '../../core/navigation/Navigator';
import { openRoute } from '../../core/navigation/navigation';
import { ServiceCatalogue } from '../ServiceCatalogue';
import { defaultDeepLinks } from './defaultDeepLinks';

/**
 * Both "/handle/billers" and "handle/billers/" give "billers", while "/handle/a/b" doesn't match
 * and counts as a page.
 */
const SHORT_LINK = /^\/?handle\/([^/]*)\/?$/;

/** Opens what a link from outside means. One that means nothing, or nothing any more, leads home. */
export async function handleDeepLink(link: URL): Promise<void> {
  // Of a parameter that is repeated, the last value stays.
  const query = Object.fromEntries(link.searchParams);
  try {
    const shortKey = SHORT_LINK.exec(link.pathname)?.[1];
    if (shortKey !== undefined) await openShortLink(shortKey, query);
    else await openPage(link.pathname, query, directionTo(link.pathname));
  } catch (error) {
    debugLog('A link leads nowhere', error);
    await openHome();
  }
}

async function openShortLink(key: string, query: Readonly<Record<string, string>>): Promise<void> {
  const targets = configValue('APP_DEEPLINKS', 'map', defaultDeepLinks);
  // A key such as "constructor" would otherwise find what each object inherits.
  const target: unknown = Object.hasOwn(targets, key) ? targets[key] : undefined;
  if (typeof target === 'string' && isAppRoute(target)) {
    const { path, query: own } = splitAddress(target);
    // The link's own query is spread last and wins: "/handle/self-som?action=identif" replaces the
    // table's action=som.
    await openPage(path, { ...readQuery(own), ...query }, NavDirection.REPLACE);
    return;
  }
  const catalogue = container.get(ServiceCatalogue);
  const service = catalogue.findCatalogItem(String((target as { service?: unknown } | undefined)?.service));
  if (service) await catalogue.open(service, queryText({ ...query, [FROM_LINK]: Date.now() }));
  else await openHome();
}

async function openPage(
  path: string,
  query: Readonly<Record<string, string>>,
  direction: NavDirection,
): Promise<void> {
  await openRoute(joinQuery(path, queryText({ ...query, [FROM_LINK]: Date.now() })), { direction });
}

/** A withdrawal is confirmed on the home page: there is no need for two of them. */
function directionTo(path: string): NavDirection {
  return path.startsWith('/confirm/trx') ? NavDirection.REPLACE : NavDirection.FORWARD;
}

async function openHome(): Promise<void> {
  await openRoute('/home/', { direction: NavDirection.REPLACE });
}
