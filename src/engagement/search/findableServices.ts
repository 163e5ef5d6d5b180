import { MiniServices } from '../../catalogue/MiniServices';
import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import { type Service, withoutNamesakes } from '../../catalogue/services/Service';
import { listedServices } from '../../catalogue/services/serviceLists';
import type { Container } from '../../core/Container';

/** What this customer can look for, each name once. Whoever reads it while drawing is drawn again when more arrives. */
export function findableServices(it: Container): readonly Service[] {
  const searchable = listedServices.filter((service) => service.searchable !== false);
  const open = it.get(ServiceCatalogue).forCustomer(searchable);
  return [...withoutNamesakes(open), ...it.get(MiniServices).all];
}
