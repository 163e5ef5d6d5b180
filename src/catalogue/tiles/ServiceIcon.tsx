import { AppIcon, type IconName } from '../../widgets/icons/AppIcon';
import { AppImage } from '../../widgets/images/AppImage';
import type { Service } from '../services/Service';

export function ServiceIcon({ service: { icon }, size = 24 }: { service: Service; size?: number }) {
  return icon.startsWith('zui://') ? (
    <AppImage source={icon} width={size} height={size} />
  ) : (
    <AppIcon name={icon as IconName} size={size} />
  );
}
