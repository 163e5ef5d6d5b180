import { container } from '../core/Container';
import { debugLog } from '../core/debugLog';
import { inTime } from '../core/values/inTime';
import { FavoritesRepository } from '../widgets/favorites/FavoritesRepository';
import { usesOf } from './countedKeys';
import { MiniServices } from './MiniServices';
import { type Service, withoutNamesakes } from './services/Service';
import { type Counts, UsageCounts } from './UsageCounts';

/** How many services a page has room for. */
export const MOST = 4;
/** Only a phone that has never had the published services waits for them; the page shows others meanwhile. */
const PATIENCE_MS = 5000;

interface Offer {
  services: readonly Service[];
  /** The ids of what newcomers see. */
  defaults: readonly string[];
  /** Has a place of its own on the page: it is shown when the customer has chosen it, but never proposed. */
  shownElsewhere?: string;
}

/**
 * The services that the customer has chosen for a page, in that order, or else the most used ones. Never fails. One that
 * the app itself doesn't know is published, and the published ones come a little later than the page.
 */
export async function loadFavoriteServices(
  kind: string,
  { findServices, ...offer }: Omit<Offer, 'services'> & { findServices: () => Offer['services'] },
): Promise<readonly Service[]> {
  const ids = await chosenIds(kind);
  if (withIds(ids, findServices()).length < ids.length)
    await inTime(container.get(MiniServices).load(), PATIENCE_MS);
  const services = findServices();
  const chosen = withIds(ids, services);
  if (chosen.length) return chosen;
  return topUsedServices(await container.get(UsageCounts).loadUsageCounts(), { ...offer, services });
}

async function chosenIds(kind: string): Promise<readonly string[]> {
  const favourites = container.get(FavoritesRepository);
  try {
    const chosen = await favourites.loadFavorites(kind, { refresh: favourites.hasCachedEntry(kind) });
    return chosen.map(({ value }) => value);
  } catch (error) {
    debugLog('Nobody knows which services the customer has chosen', error);
    return [];
  }
}

/** Of equally used services the defaults come first. The tabs are in sight already. */
export function topUsedServices(
  counts: Counts,
  { services, defaults, shownElsewhere }: Offer,
): readonly Service[] {
  const rankOf = ({ id }: Service) => usesOf(id, counts) || Number(defaults.includes(id));
  const byUse = [...new Set([...withIds(defaults, services), ...services])]
    .filter(({ id, root }) => !root && id !== shownElsewhere)
    .sort((one, other) => rankOf(other) - rankOf(one));
  return withoutNamesakes(byUse).slice(0, MOST);
}

export function withIds(ids: readonly string[], services: readonly Service[]): readonly Service[] {
  return ids.flatMap((id) => services.find((service) => service.id === id) ?? []);
}
