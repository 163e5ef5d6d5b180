import { dismissNetworkBanner, networkBanner } from '../../backend/networkBanner';
import { translate } from '../../core/translations/translate';
import { AppIcon } from '../../widgets/icons/AppIcon';
import styles from './NetworkBanner.module.css';

/** Stands above the page while the back end can't be reached. */
export function NetworkBanner() {
  const kind = networkBanner.value;
  if (!kind) return null;
  const isOff = kind === 'none';
  return (
    <div class={styles.banner} data-kind={kind} role="status">
      <AppIcon name={isOff ? 'network-off' : 'network-weak'} size={20} />
      <p>
        {isOff
          ? translate('NETWORK_COMPONENT.ALL_CONNECTION_MEAN_ARE_OFF')
          : translate('NETWORK_COMPONENT.FAILED_TO_ACCESS_INTERNET')}
      </p>
      <button type="button" aria-label={translate('CLOSE')} onClick={dismissNetworkBanner}>
        <AppIcon name="close" size={20} />
      </button>
    </div>
  );
}
