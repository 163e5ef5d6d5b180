import { useEffect, useState } from 'preact/hooks';
import { serviceOf } from '../catalogue/services/builtInServices';
import { container } from '../core/Container';
import { leavePage } from '../core/navigation/navigation';
import { StoreData } from '../core/StoreData';
import { translate } from '../core/translations/translate';
import { spacedNumber } from '../core/values/spacedNumber';
import { DevModeTapTarget } from '../devtools/DevModeTapTarget';
import { proposeMoneyAccount } from '../money/invitation/proposeMoneyAccount';
import { confirmOwner } from '../session/confirmOwner';
import { hasNoZmyAccount } from '../session/moneyAccount/hasNoZmyAccount';
import { Spoken } from '../widgets/Spoken';
import { useEntry } from '../widgets/stack/EntryContext';
import styles from './AccountPage.module.css';
import { AccountScaffold } from './frame/AccountScaffold';
import { DevToolsRow } from './frame/DevToolsRow';
import { ServiceRow } from './frame/ServiceRow';
import { AttachedLines } from './lines/AttachedLines';
import { OwnerFacts } from './OwnerFacts';

/** Who the customer is, and which lines belong together: shown once the PIN was right. */
export function AccountPage() {
  const { handle } = useEntry();
  const [isOwner, setOwner] = useState(false);
  const [hasDevTools, showDevTools] = useState(false);
  useEffect(() => void askWhoIsThere().then(setOwner), []);
  const header = (
    <div class={styles.header}>
      <h1>
        <Spoken>{translate('ACCOUNTPAGE.TITLE')}, </Spoken>
        {spacedNumber(container.get(StoreData).ownNumber)}
      </h1>
      <DevModeTapTarget onChange={showDevTools} />
    </div>
  );
  return (
    <AccountScaffold header={header} showBiometrics>
      {isOwner && (
        <div class={styles.owner}>
          <OwnerFacts />
          <AttachedLines onDetached={() => leavePage(handle)} />
        </div>
      )}
      <ServiceRow service={serviceOf('ALL.ACCOUNTSETTINGS')} />
      {hasDevTools && <DevToolsRow />}
    </AccountScaffold>
  );
}

/** Without a money account there is no PIN to ask for, but an account to open. */
async function askWhoIsThere(): Promise<boolean> {
  if (!hasNoZmyAccount(container.get(StoreData))) return confirmOwner(translate('ACCOUNTPAGE.TITLE'));
  void proposeMoneyAccount();
  return false;
}
