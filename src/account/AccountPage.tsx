import { useState } from 'preact/hooks';
import { serviceOf } from '../catalogue/items/builtInServices';
import { container } from '../core/Container';
import { openRoute } from '../core/navigation/navigation';
import { StoreData } from '../core/StoreData';
import { spacedNumber } from '../core/values/spacedNumber';
import { DevModeTapTarget } from '../devtools/DevModeTapTarget';
import { INSPECTOR } from '../devtools/inspectorAddress';
import { AppIcon } from '../widgets/icons/AppIcon';
import styles from './AccountPage.module.css';
import { AccountRow } from './frame/AccountRow';
import { AccountScaffold } from './frame/AccountScaffold';
import { ServiceRow } from './frame/ServiceRow';

export function AccountPage() {
  const [hasDevTools, showDevTools] = useState(false);
  const header = (
    <div class={styles.header}>
      <h1>{spacedNumber(String(container.get(StoreData).data.msisdn))}</h1>
      <DevModeTapTarget onChange={showDevTools} />
    </div>
  );
  return (
    <AccountScaffold header={header} showBiometrics>
      <ServiceRow item={serviceOf('ALL.ACCOUNTSETTINGS')} />
      {hasDevTools && (
        <AccountRow
          icon={<AppIcon name="setting" size={20} />}
          title="{DevTools}"
          subtitle="Developper mode, access network activities"
          onTap={() => openRoute(INSPECTOR)}
        />
      )}
    </AccountScaffold>
  );
}
