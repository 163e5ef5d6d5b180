import { joinQuery, queryText, splitAddress } from '../core/navigation/address';
import type { NavDirection } from '../core/navigation/Navigator';
import { openRoute } from '../core/navigation/navigation';
import { decodeText } from '../core/values/decodeText';
import { servicesAt } from './services/servicesAt';
import { closedAt } from './states/closedAt';
import { isOpenOrTold } from './states/TellWhy';

interface OpenServiceOptions {
  arguments?: unknown;
  /** Used when the address has no query of its own. */
  query?: Readonly<Record<string, unknown>>;
  /** Follows the service's path, as for a part of its page. */
  suffix?: string;
  direction?: NavDirection;
}

/**
 * Opens the service whose page lies at this path, provided that it is open now. Answers with the value that its
 * page is closed with; for an address that belongs to no service nothing opens.
 */
export async function openService(address: string, options: OpenServiceOptions = {}): Promise<unknown> {
  const own = splitAddress(address);
  const path = decodeText(own.path) + (options.suffix ?? '');
  const page = joinQuery(path, own.query || queryText(options.query ?? {}));
  if (!servicesAt(path).length || !(await mayOpen(page))) return null;
  return openRoute(page, { arguments: options.arguments, direction: options.direction });
}

/** False when the operator keeps an address closed now: the customer is told why. */
export function mayOpen(address: string): Promise<boolean> {
  return isOpenOrTold(closedAt(address, { isTap: true }));
}
