import { isBlankText } from '../../core/values/hasLength';
import { spacedNumber } from '../../core/values/spacedNumber';
import { AppIcon, type IconName } from '../icons/AppIcon';
import { IconMark } from '../icons/IconMark';
import { ListRow } from '../sections/ListRow';
import type { FavoriteItem } from './FavoriteItem';

interface FavoriteRowProps {
  favorite: FavoriteItem;
  icon: IconName;
  onTap: () => unknown;
}

export function FavoriteRow({ favorite: { name, value }, icon, onTap }: FavoriteRowProps) {
  const number = spacedNumber(value);
  return (
    <ListRow
      mark={
        <IconMark>
          <AppIcon name={icon} size={20} />
        </IconMark>
      }
      title={isBlankText(name) ? number : <strong>{name}</strong>}
      note={!isBlankText(name) && number}
      onTap={onTap}
    />
  );
}
