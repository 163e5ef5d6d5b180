import { AppConfig } from '../core/AppConfig';
import { container } from '../core/Container';
import { translate } from '../core/translations/translate';
import { canReachClosedApp } from '../platform/systemNotifications';
import { areWithdrawalsAsked } from '../wallet/withdrawals/checkPendingWithdrawals';
import { IconMark } from '../widgets/icons/IconMark';
import { CardList } from '../widgets/sections/CardList';
import { ListRow } from '../widgets/sections/ListRow';
import { alertPermission, askForAlerts } from './alertPermission';

/** Says why messages should come among the phone's own notifications, before the browser asks whether they may. */
export function AlertOffer() {
  if (alertPermission() !== 'default') return null;
  const reachesClosedApp = canReachClosedApp() && container.get(AppConfig).text('batch.publicKey') !== '';
  return (
    <CardList>
      <li>
        <ListRow
          mark={<IconMark icon="notifications" />}
          title={translate(reachesClosedApp ? 'NOTIFICATIONS.ALERT_CLOSED' : 'NOTIFICATIONS.ALERT_HIDDEN')}
          note={translate(
            areWithdrawalsAsked() ? 'NOTIFICATIONS.ALERT_WITHDRAWALS' : 'NOTIFICATIONS.ALERT_NEWS',
          )}
          onTap={askForAlerts}
        />
      </li>
    </CardList>
  );
}
