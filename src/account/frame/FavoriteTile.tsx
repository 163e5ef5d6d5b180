import type { FavoriteItem } from '../../widgets/favorites/FavoriteItem';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { IconMark } from '../../widgets/icons/IconMark';
import styles from './rows.module.css';

/** One of the customer's favourite numbers. */
export function FavoriteTile({ favorite, onTap }: { favorite: FavoriteItem; onTap: () => unknown }) {
  return (
    <button type="button" class={styles.row} onClick={onTap}>
      <IconMark>
        <AppIcon name="favoris" size={20} />
      </IconMark>
      <span class={styles.texts}>
        {favorite.name && <strong>{favorite.name}</strong>}
        {favorite.value}
      </span>
    </button>
  );
}
