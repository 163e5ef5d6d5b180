import { useEffect } from 'preact/hooks';
import { trackScreen } from '../backend/tracking';
import { isUserBlocked } from '../backend/userBlock';
import { ServiceCatalogue } from '../catalogue/ServiceCatalogue';
import { serviceOf } from '../catalogue/services/builtInServices';
import { accountServices } from '../catalogue/services/serviceLists';
import { container } from '../core/Container';
import { StoreData } from '../core/StoreData';
import { translate } from '../core/translations/translate';
import { hasNoZmyAccount } from '../session/moneyAccount/hasNoZmyAccount';
import { ZmyAccount } from '../session/moneyAccount/ZmyAccount';
import { UserService } from '../session/UserService';
import { PageHeader } from '../widgets/frames/PageHeader';
import { ListRow } from '../widgets/sections/ListRow';
import { AccountScaffold } from './frame/AccountScaffold';
import { ServiceRow } from './frame/ServiceRow';

const unblocking = serviceOf('ALL.ACCOUNT.UNBLOCK_ACCOUNT');

/** Nothing for somebody who has no account. */
const PIN_SERVICES = new Set(['ALL.ACCOUNT.CHANGE_CODE', 'ALL.ACCOUNT.FORGET_CODE', unblocking.id]);

/** What a customer can do about the money account itself. */
export function ManageZmyAccountPage() {
  useEffect(() => {
    trackScreen('manageZmyAccount', 'ManageZmyAccountPage');
    const account = container.get(ZmyAccount);
    void account.refreshClientBlockingState();
    void account.loadUserGrade();
  }, []);
  const storeData = container.get(StoreData);
  const all = isUserBlocked(storeData) ? [unblocking, ...accountServices] : accountServices;
  const services = hasNoZmyAccount(storeData) ? all.filter(({ id }) => !PIN_SERVICES.has(id)) : all;
  return (
    <AccountScaffold header={<PageHeader title={translate('SETTINGS.MY_ZMY_ACCOUNT')} />} bottom={null}>
      {container
        .get(ServiceCatalogue)
        .forCustomer(services)
        .map((service) => (
          <ServiceRow key={service.id} service={service} />
        ))}
      <Grade />
    </AccountScaffold>
  );
}

/** What the account may do depends on it. Below all others, as it may come late. */
function Grade() {
  const { zmyGrade } = container.get(UserService).currentUser;
  if (!zmyGrade || hasNoZmyAccount(container.get(StoreData))) return null;
  const name = translate(`ACCOUNT.GRADE.${zmyGrade}`, { fallbackKey: zmyGrade });
  return <ListRow title={translate('ACCOUNTPAGE.GRADE')} end={<strong>{name}</strong>} />;
}
