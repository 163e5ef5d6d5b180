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
  if (!(await mayOpenService(address))) return null;
  const own = splitAddress(address);
  const path = decodeText(own.path);
  const query = own.query || queryText(options.query ?? {});
  return openRoute(joinQuery(path + (options.suffix ?? ''), query), {
    arguments: options.arguments,
    direction: options.direction,
  });
}

/** Whether a service lies at this path and is open now; the customer is told why one isn't. */
export async function mayOpenService(address: string): Promise<boolean> {
  const [service] = servicesAt(decodeText(splitAddress(address).path));
  return service !== undefined && container.get(ServiceCatalogue).checkServiceState(service);
}
