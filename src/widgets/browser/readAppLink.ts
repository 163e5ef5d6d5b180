import { isAppRoute, readQuery } from '../../core/navigation/address';

type AppLink = { asks: 'close' } | { asks: 'open'; route: string };

/**
 * What a web page asks of the app: "app://back" closes the page, "app://back?to=/home" opens one of the app's own.
 * Anything else means nothing.
 */
export function readAppLink(message: unknown): AppLink | undefined {
  const [isBack, , query = ''] = /^app:(\/\/back\/?|\/back)(?:\?(.*))?$/.exec(String(message)) ?? [];
  if (!isBack) return undefined;
  if (!query) return { asks: 'close' };
  const route = readQuery(query).to ?? '';
  return isAppRoute(route) ? { asks: 'open', route } : undefined;
}
