import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import type { FavoriteItem } from './FavoriteItem';
import { FavoritesRepository } from './FavoritesRepository';
import { favoriteValue } from './favoriteValue';

/** Whether the customer has kept it already, as far as this device knows: kept again, it would lose its name. */
export function isFavorite({ key, value }: Pick<FavoriteItem, 'key' | 'value'>): boolean {
  try {
    const kept = container.get(FavoritesRepository).readLocalFavorites(key);
    return kept.some((each) => each.value === favoriteValue(key, value));
  } catch (error) {
    debugLog('The copy of the favourites can’t be read', error);
    return false;
  }
}
