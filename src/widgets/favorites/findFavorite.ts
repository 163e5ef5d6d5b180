import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import type { FavoriteItem } from './FavoriteItem';
import { FavoritesRepository } from './FavoritesRepository';
import { favoriteValue } from './favoriteValue';

type Wanted = Pick<FavoriteItem, 'key' | 'value'>;

/** What the customer has kept of it already, as far as this device knows: kept again, it would lose its name. */
export function findFavorite({ key, value }: Wanted): FavoriteItem | undefined {
  try {
    const kept = container.get(FavoritesRepository).readLocalFavorites(key);
    return kept.find((each) => each.value === favoriteValue(key, value));
  } catch (error) {
    debugLog('The copy of the favourites can’t be read', error);
    return undefined;
  }
}
