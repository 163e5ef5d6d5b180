import type { ComponentChildren } from 'preact';
import { container } from '../../core/Container';
import { splitAddress } from '../../core/navigation/address';
import { backOrHome, openRoute } from '../../core/navigation/navigation';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { UserService } from '../../session/UserService';
import { HeaderButton } from '../../widgets/frames/HeaderButton';
import { PageFrame } from '../../widgets/frames/PageFrame';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { useEntry } from '../../widgets/stack/EntryContext';
import styles from './AccountScaffold.module.css';
import { BiometrySwitch } from './BiometrySwitch';
import { LogoutRow } from './LogoutRow';
import { userDisplayName } from './userDisplayName';

interface AccountScaffoldProps {
  children: ComponentChildren;
  /** Scrolls above the content. */
  header?: ComponentChildren;
  /** Stands in for the way out; null leaves the foot empty. */
  bottom?: ComponentChildren;
  showBiometrics?: boolean;
}

/** The frame of the account area, as a page and as the panel that slides in from the side. */
export function AccountScaffold({
  children,
  header,
  bottom = <LogoutRow />,
  showBiometrics = false,
}: AccountScaffoldProps) {
  return (
    <PageFrame header={<UserBar />} bottom={bottom} background="var(--color-surface)">
      {header}
      {showBiometrics && <BiometrySwitch />}
      {children}
    </PageFrame>
  );
}

function UserBar() {
  const { kind, address, handle } = useEntry();
  const msisdn = container.get(StoreData).ownNumber;
  const openAccount = () => {
    if (kind === 'layer') handle.close();
    const isOpen = splitAddress(address).path.replace(/\/$/, '') === '/account';
    if (!isOpen) void openRoute('/account/');
  };
  return (
    <div class={styles.bar}>
      <button type="button" class={styles.user} onClick={openAccount}>
        <AppIcon name="avatar-qrcode" size={38} />
        <span class={styles.texts}>
          <strong>{userDisplayName(container.get(UserService).currentUser, msisdn)}</strong>
          <span>{translate('ACCOUNTPAGE.TITLE')}</span>
        </span>
      </button>
      <HeaderButton icon="close" label={translate('CLOSE')} onTap={backOrHome} />
    </div>
  );
}
