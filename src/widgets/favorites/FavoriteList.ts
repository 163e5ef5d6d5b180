import { Loaded } from '../../backend/Loaded';
import { reasonOf } from '../../backend/reasonOf';
import { debugLog } from '../../core/debugLog';
import type { FavoriteItem } from './FavoriteItem';
import type { FavoritesRepository } from './FavoritesRepository';

/** The favourites of one kind, as pages show them: at once from this device, then from the back end. */
export class FavoriteList extends Loaded<readonly FavoriteItem[]> {
  constructor(
    private readonly repository: FavoritesRepository,
    readonly key: string,
  ) {
    super(
      () => repository.loadFavorites(key),
      (error) => reasonOf(error, 'FO', 'SETTINGS.FAVORITES.FAILED'),
    );
    this.showKept();
  }

  /** What this device knows, after a change too. */
  showKept(): void {
    if (!this.repository.hasCachedEntry(this.key)) return;
    try {
      this.hold(this.repository.readLocalFavorites(this.key));
    } catch (error) {
      debugLog('The copy of the favourites can’t be read', error);
    }
  }

  async rename(favorite: FavoriteItem, name: string): Promise<void> {
    await this.repository.renameFavorite(favorite, name);
    this.showKept();
  }

  async remove(favorite: FavoriteItem): Promise<void> {
    try {
      this.hold(await this.repository.deleteFavorite(this.key, favorite.value));
    } catch (error) {
      await this.load();
      // Once it has left the list, only the answer was lost.
      if (this.value?.some(({ value }) => value === favorite.value) !== false) throw error;
    }
  }
}
