import { useState } from 'preact/hooks';
import { serviceOf } from '../catalogue/items/builtInServices';
import { container } from '../core/Container';
import { StoreData } from '../core/StoreData';
import { spacedNumber } from '../core/values/spacedNumber';
import { DevModeTapTarget } from '../devtools/DevModeTapTarget';
import styles from './AccountPage.module.css';
import { AccountScaffold } from './frame/AccountScaffold';
import { DevToolsRow } from './frame/DevToolsRow';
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
      {hasDevTools && <DevToolsRow />}
    </AccountScaffold>
  );
}
