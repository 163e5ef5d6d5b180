import { container } from '../../core/Container';
import { MiniServices } from '../MiniServices';
import { ServiceCatalogue } from '../ServiceCatalogue';
import type { TellWhy } from './TellWhy';

/** What tells the customer why a published page is closed, by its code; nothing when it is open. */
export async function closedPage(page: string, options?: { isTap: boolean }): Promise<TellWhy | undefined> {
  const services = container.get(MiniServices);
  // As long as nobody can tell whose page it is, it is open.
  const owners = () => (services.arePagesTold ? closedService(services.ownersOf(page), options) : undefined);
  return (await closedService([page], options)) ?? owners();
}

/** The same for what published services share; nothing when there are none. */
export async function closedService(
  codes: readonly string[],
  options?: { isTap: boolean },
): Promise<TellWhy | undefined> {
  const services = codes.map((id) => ({ id, opensOutdated: true }));
  return codes.length ? container.get(ServiceCatalogue).refusalOf(services, options) : undefined;
}
