import { container } from '../../core/Container';
import { readQuery, splitAddress } from '../../core/navigation/address';
import { ServiceCatalogue, type ServiceKey } from '../ServiceCatalogue';
import { publishedPageAt } from '../services/publishedPageAt';
import { servicesAt } from '../services/servicesAt';
import { closedPage } from './closedPage';
import type { TellWhy } from './TellWhy';

/**
 * What tells the customer why an address is closed, whatever way leads there; nothing when it is open. A page that several
 * services share is open while one of them is; what lies beneath a closed page may be open.
 */
export async function closedAt(address: string, options?: { isTap: boolean }): Promise<TellWhy | undefined> {
  const page = publishedPageAt(address);
  if (page !== undefined) return closedPage(page, options);
  return container.get(ServiceCatalogue).refusalOf(ownServicesAt(address), options);
}

/** Whoever opens an account comes to the same page as whoever identifies themselves, and to no service. */
function ownServicesAt(address: string): readonly ServiceKey[] {
  const { path, query } = splitAddress(address);
  const { action = 'som' } = readQuery(query);
  return servicesAt(path).filter(({ url }) => action !== 'som' || !url.includes('?action='));
}
