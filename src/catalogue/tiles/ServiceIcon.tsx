import { AppIcon, type IconName } from '../../widgets/icons/AppIcon';
import { AppImage } from '../../widgets/images/AppImage';
import type { UiItem } from '../items/UiItem';

export function ServiceIcon({ item: { icon }, size = 24 }: { item: UiItem; size?: number }) {
  return icon.startsWith('zui://') ? (
    <AppImage source={icon} width={size} height={size} />
  ) : (
    <AppIcon name={icon as IconName} size={size} />
  );
}
