import { container } from '../core/Container';
import { joinQuery, queryText, splitAddress } from '../core/navigation/address';
import type { NavDirection } from '../core/navigation/Navigator';
import { openRoute } from '../core/navigation/navigation';
import { decodeText } from '../core/values/decodeText';
import { ServiceCatalogue } from './ServiceCatalogue';
import { servicesAt } from './services/servicesAt';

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
  const path = decodeText(own.path);
  if (!servicesAt(path).length || !(await mayOpen(path))) return null;
  const query = own.query || queryText(options.query ?? {});
  return openRoute(joinQuery(path + (options.suffix ?? ''), query), {
    arguments: options.arguments,
    direction: options.direction,
  });
}

/** False when the service whose page lies at this path is closed now: the customer is told why. */
export async function mayOpen(path: string): Promise<boolean> {
  const [service] = servicesAt(path);
  return !service || container.get(ServiceCatalogue).checkServiceState(service);
}
