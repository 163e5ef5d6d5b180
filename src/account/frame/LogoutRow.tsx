import { useLayoutEffect, useState } from 'preact/hooks';
import { AppConfig } from '../../core/AppConfig';
import { attempt } from '../../core/attempt';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import type { AppDeviceInfo } from '../../platform/AppDeviceInfo';
import { AppInfoService } from '../../platform/AppInfoService';
import { appVersionLabel } from '../../platform/appVersionLabel';
import { logoutFromAccountPage } from '../../session/logout';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { AccountRow } from './AccountRow';
import styles from './rows.module.css';

/** The way out, and which version of the app this is; "about" tells more. */
export function LogoutRow() {
  const [app, setApp] = useState<Partial<AppDeviceInfo>>({});
  // Before the first drawing is seen: another version would flash up.
  useLayoutEffect(() => {
    void attempt(async () => setApp(await container.get(AppInfoService).loadAppInfo()));
  }, []);
  return (
    <div class={styles.logout}>
      <AccountRow
        icon={<AppIcon name="logout" size={20} />}
        title={translate('LOGOUT')}
        onTap={logoutFromAccountPage}
      />
      <span class={styles.version}>
        {container.get(AppConfig).appVersionName}
        <br />
        {appVersionLabel(app)}
      </span>
    </div>
  );
}
