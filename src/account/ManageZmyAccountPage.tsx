import { useEffect, useState } from 'preact/hooks';
import { trackScreen } from '../backend/tracking';
import { isUserBlocked } from '../backend/userBlock';
import { serviceOf } from '../catalogue/items/builtInServices';
import { accountItems } from '../catalogue/items/serviceLists';
import { container } from '../core/Container';
import { StoreData } from '../core/StoreData';
import { translate } from '../core/translations/translate';
import { ZmyAccount } from '../session/moneyAccount/ZmyAccount';
import { PageHeader } from '../widgets/frames/PageHeader';
import { Spinner } from '../widgets/wait/Spinner';
import { AccountScaffold } from './frame/AccountScaffold';
import { ServiceRow } from './frame/ServiceRow';
import styles from './ManageZmyAccountPage.module.css';

const unblocking = serviceOf('ALL.ACCOUNT.UNBLOCK_ACCOUNT');

/** What a customer can do about the money account itself. */
export function ManageZmyAccountPage() {
  const [isLoading, setLoading] = useState(true);
  useEffect(() => {
    trackScreen('manageZmyAccount', 'ManageZmyAccountPage');
    const account = container.get(ZmyAccount);
    void account.refreshClientBlockingState();
    void account.loadUserGrade().then(() => setLoading(false));
  }, []);
  const items = isUserBlocked(container.get(StoreData)) ? [unblocking, ...accountItems] : accountItems;
  return (
    <AccountScaffold header={<PageHeader title={translate('SETTINGS.MY_ZMY_ACCOUNT')} />} bottom={null}>
      {items.map((item) => (
        <ServiceRow key={item.id} item={item} />
      ))}
      {isLoading && (
        <div class={styles.loading}>
          <Spinner size={20} />
        </div>
      )}
    </AccountScaffold>
  );
}
