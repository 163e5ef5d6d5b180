import { allItems } from '../../catalogue/items/serviceLists';
import { serviceName, type UiItem } from '../../catalogue/items/UiItem';
import { MiniServices } from '../../catalogue/MiniServices';
import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import { ServiceStates } from '../../catalogue/states/ServiceStates';
import type { Container } from '../../core/Container';

/** What this customer can look for, each name once. Whoever reads it while drawing is drawn again when more arrives. */
export function findableServices(it: Container): readonly UiItem[] {
  const searchable = allItems.filter((item) => item.searchable !== false);
  const open = openServices(it, searchable);
  const names = open.map(serviceName);
  return [
    ...open.filter((_, place) => names.indexOf(names[place]!) === place),
    ...it.get(MiniServices).items,
  ];
}

/** Without those for other customer classes, and those that the operator hides from customers like this one. */
export function openServices(it: Container, items: readonly UiItem[]): readonly UiItem[] {
  return it.get(ServiceStates).filterServicesByProfile(it.get(ServiceCatalogue).filterServicesByClass(items));
}
