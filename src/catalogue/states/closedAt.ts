import { container } from '../../core/Container';
import { readQuery, splitAddress } from '../../core/navigation/address';
import { MiniServices } from '../MiniServices';
import { ServiceCatalogue, type ServiceKey } from '../ServiceCatalogue';
import { publishedPageAt } from '../services/publishedPageAt';
import { servicesAt } from '../services/servicesAt';

/**
 * The service that keeps an address closed, whatever way leads there. A page that several services share is open while
 * one of them is; what lies beneath a closed page may be open.
 */
export async function closedAt(address: string): Promise<ServiceKey | undefined> {
  const page = publishedPageAt(address);
  if (page === undefined) return firstClosed(ownServicesAt(address));
  const services = container.get(MiniServices);
  const closed = await closedService([page]);
  // As long as nobody can tell whose page it is, it is open.
  return closed ?? (services.arePagesTold ? closedService(services.ownersOf(page)) : undefined);
}

/** The same for published services, by their codes. */
export function closedService(codes: readonly string[]): Promise<ServiceKey | undefined> {
  return firstClosed(codes.map((id) => ({ id, opensOutdated: true })));
}

/** Whoever opens an account comes to the same page as whoever identifies themselves, and to no service. */
function ownServicesAt(address: string): readonly ServiceKey[] {
  const { path, query } = splitAddress(address);
  const { action = 'som' } = readQuery(query);
  return servicesAt(path).filter(({ url }) => action !== 'som' || !url.includes('?action='));
}

/** Nothing as soon as one of them is open. */
async function firstClosed(services: readonly ServiceKey[]): Promise<ServiceKey | undefined> {
  const catalogue = container.get(ServiceCatalogue);
  for (const service of services)
    if (await catalogue.checkServiceState(service, { showDialogs: false })) return undefined;
  return services[0];
}
