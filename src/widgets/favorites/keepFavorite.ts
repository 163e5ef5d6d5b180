import { container } from '../../core/Container';
import { changeFavorites } from './changeFavorites';
import type { FavoriteItem } from './FavoriteItem';
import { FavoritesRepository } from './FavoritesRepository';

/** Saves a favourite and says what became of it. Answers whether it was saved. */
export function keepFavorite(item: FavoriteItem): Promise<boolean> {
  return changeFavorites(() => container.get(FavoritesRepository).addFavorite(item), {
    done: 'SAVED_SUCCESS',
    failed: 'FAVORITE.FAILED',
  });
}
