import type { FavoriteItem } from '../../widgets/favorites/FavoriteItem';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { IconMark } from '../../widgets/icons/IconMark';
import { ListRow } from '../../widgets/sections/ListRow';

/** One of the customer's favourite numbers. */
export function FavoriteTile({ favorite, onTap }: { favorite: FavoriteItem; onTap: () => unknown }) {
  const { name, value } = favorite;
  return (
    <ListRow
      mark={
        <IconMark>
          <AppIcon name="favoris" size={20} />
        </IconMark>
      }
      title={<strong>{name || value}</strong>}
      note={name && value}
      onTap={onTap}
    />
  );
}
