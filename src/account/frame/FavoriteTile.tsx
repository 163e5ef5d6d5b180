import type { FavoriteItem } from '../../widgets/favorites/FavoriteItem';
import { AppIcon } from '../../widgets/icons/AppIcon';
import styles from './rows.module.css';

/** One of the customer's favourite numbers. */
export function FavoriteTile({ favorite, onTap }: { favorite: FavoriteItem; onTap: () => unknown }) {
  return (
    <button type="button" class={styles.row} onClick={onTap}>
      <span class={styles.round}>
        <AppIcon name="favoris" size={20} />
      </span>
      <span class={styles.texts}>
        {favorite.name && <strong>{favorite.name}</strong>}
        {favorite.value}
      </span>
    </button>
  );
}
