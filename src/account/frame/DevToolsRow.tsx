import { openRoute } from '../../core/navigation/navigation';
import { INSPECTOR } from '../../devtools/inspectorAddress';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { AccountRow } from './AccountRow';

/** For developers, so it speaks English only. */
export function DevToolsRow() {
  return (
    <AccountRow
      icon={<AppIcon name="setting" size={20} />}
      title="{DevTools}"
      subtitle="Developper mode, access network activities"
      onTap={() => openRoute(INSPECTOR)}
    />
  );
}
