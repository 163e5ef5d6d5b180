import { container } from '../core/Container';
import { FavoritesRepository } from '../widgets/favorites/FavoritesRepository';
import type { UiItem } from './items/UiItem';
import { type Counts, UsageCounts } from './UsageCounts';

/** How many services a page has room for. */
export const MOST = 4;

interface Offer {
  services: readonly UiItem[];
  /** The ids of what newcomers see. */
  defaults: readonly string[];
  /** Has a place of its own on the page: it is shown when the customer has chosen it, but never proposed. */
  shownElsewhere?: string;
}

/** The services that the customer has chosen for a page, in that order, or else the most used ones. */
export async function loadFavoriteServices(kind: string, offer: Offer): Promise<readonly UiItem[]> {
  const favourites = container.get(FavoritesRepository);
  const [chosen, counts] = await Promise.all([
    favourites.loadFavorites(kind, { refresh: favourites.hasCachedEntry(kind) }),
    container.get(UsageCounts).loadUsageCounts(),
  ]);
  const items = itemsOf(
    chosen.map(({ value }) => value),
    offer.services,
  );
  return items.length ? items : topUsedServices(counts, offer);
}

/** Of equally used services the defaults come first. */
export function topUsedServices(
  counts: Counts,
  { services, defaults, shownElsewhere }: Offer,
): readonly UiItem[] {
  const usesOf = ({ id }: UiItem) => counts[id] || Number(defaults.includes(id));
  return [...new Set([...itemsOf(defaults, services), ...services])]
    .filter(({ id }) => id !== shownElsewhere)
    .sort((one, other) => usesOf(other) - usesOf(one))
    .slice(0, MOST);
}

export function itemsOf(ids: readonly string[], services: readonly UiItem[]): readonly UiItem[] {
  return ids.flatMap((id) => services.find((service) => service.id === id) ?? []);
}
