import { configValue } from '../../backend/configValue';
import { openOnTap } from '../../backend/openOnTap';
import { PushEnvironment, trackEvent } from '../../backend/tracking';
import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import { serviceOf } from '../../catalogue/services/builtInServices';
import { container } from '../../core/Container';
import { openRoute } from '../../core/navigation/navigation';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { spacedNumber } from '../../core/values/spacedNumber';
import { unreadCount } from '../../notifications/unreadCount';
import { isMerchant } from '../../session/moneyAccount/moneyState';
import { UserService } from '../../session/UserService';
import { areWithdrawalsListed } from '../../wallet/withdrawals/areWithdrawalsListed';
import { withdrawalCount } from '../../wallet/withdrawals/withdrawalCount';
import { HeaderButton } from '../../widgets/frames/HeaderButton';
import { MenuButton } from '../../widgets/frames/MenuButton';
import { AppIcon } from '../../widgets/icons/AppIcon';
import styles from './HomeHeader.module.css';

const sponsoring = serviceOf('ALL.SPONSORING');

export function HomeHeader() {
  const catalogue = container.get(ServiceCatalogue);
  return (
    <div class={styles.header}>
      <MenuButton />
      <CustomerLine />
      <HeaderButton icon="search" label={translate('SERVICES_NAME.SEARCH')} onTap={openSearch} />
      {catalogue.isFor(sponsoring) && (
        <HeaderButton
          icon="sponsoring"
          label={translate('SERVICES_NAME.SPONSORING')}
          onTap={() => catalogue.open(sponsoring)}
        />
      )}
      {configValue('DISPLAY_HEADER_MENU_NOTIFICATION', 'boolean', true) && <Bell />}
    </div>
  );
}

function CustomerLine() {
  const storeData = container.get(StoreData);
  const hasLines = container.get(UserService).currentUser.info.numbers.length > 0;
  return (
    <button type="button" class={styles.line} disabled={!hasLines} onClick={showLines}>
      <span class={styles.number}>
        {spacedNumber(storeData.ownNumber)}
        {hasLines && <AppIcon name="chevron-down" size={16} />}
      </span>
      {isMerchant.in(storeData) && <span class={styles.role}>{translate('MERCHANT')}</span>}
    </button>
  );
}

function Bell() {
  const storeData = container.get(StoreData);
  const withdrawals = areWithdrawalsListed() ? withdrawalCount.in(storeData) : 0;
  const news = withdrawals + unreadCount.in(storeData);
  return (
    <HeaderButton
      icon="notifications"
      label={translate('SERVICES_NAME.NOTIFICATIONS')}
      badge={news}
      onTap={() => openRoute('/notifications')}
    />
  );
}

function openSearch(): void {
  trackEvent('home_search_click', {}, PushEnvironment.FIREBASE);
  void openRoute('/search');
}

function showLines(): Promise<void> {
  return openOnTap(
    () => import('../../account/lines/showAttachedLinesSheet'),
    ({ showAttachedLinesSheet }) => showAttachedLinesSheet(),
  );
}
