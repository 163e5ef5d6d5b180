import { dismissNetworkBanner, networkBanner } from '../../backend/networkBanner';
import { rememberTop } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { restartFresh } from '../../platform/restartFresh';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { useSingleRun } from '../../widgets/useSingleRun';
import styles from './NetworkBanner.module.css';

/** Stands above the page while the back end, or the rest of the app, can't be reached. */
export function NetworkBanner() {
  const kind = networkBanner.value;
  if (!kind) return null;
  return (
    <div class={styles.banner} data-kind={kind} role="status">
      <AppIcon name={kind === 'none' ? 'network-off' : 'network-weak'} size={20} />
      <p>{translate(`NETWORK_COMPONENT.${textOf(kind)}`)}</p>
      {kind === 'restart' && <RestartButton />}
      <button type="button" aria-label={translate('CLOSE')} onClick={dismissNetworkBanner}>
        <AppIcon name="close" size={20} />
      </button>
    </div>
  );
}

function textOf(kind: string): string {
  if (kind === 'none') return 'ALL_CONNECTION_MEAN_ARE_OFF';
  return kind === 'restart' ? 'NEEDS_RESTART' : 'FAILED_TO_ACCESS_INTERNET';
}

function RestartButton() {
  const { run, isRunning } = useSingleRun(() => restartFresh(rememberTop()));
  return (
    <button type="button" class={styles.restart} aria-busy={isRunning} onClick={run}>
      {translate('RESTART')}
    </button>
  );
}
