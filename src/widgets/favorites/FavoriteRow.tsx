import { isBlankText } from '../../core/values/hasLength';
import type { IconName } from '../icons/AppIcon';
import { IconMark } from '../icons/IconMark';
import { ListRow } from '../sections/ListRow';
import type { FavoriteItem } from './FavoriteItem';
import { favoriteText } from './favoriteText';

interface FavoriteRowProps {
  favorite: FavoriteItem;
  icon: IconName;
  /** For a value that only the app reads. */
  hidesValue?: boolean;
  /** Without one the row only tells what was kept. */
  onTap?: () => unknown;
}

export function FavoriteRow({ favorite: { name, value }, icon, hidesValue, onTap }: FavoriteRowProps) {
  const number = favoriteText(value);
  return (
    <ListRow
      mark={<IconMark icon={icon} />}
      title={isBlankText(name) ? number : <strong>{name}</strong>}
      note={!isBlankText(name) && !hidesValue && number}
      onTap={onTap}
    />
  );
}
