import { backOrHome } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { HeaderButton } from '../frames/HeaderButton';
import { AppIcon } from '../icons/AppIcon';
import { shareViaSystem } from '../sharing/shareViaSystem';
import styles from './WebPageBar.module.css';
import type { WebPageStore } from './WebPageStore';

interface WebPageBarProps {
  store: WebPageStore;
  showActions: boolean;
  onReload: () => void;
}

/** Whose page this is, as far as that is known, and the way through it. */
export function WebPageBar({ store, showActions, onReload }: WebPageBarProps) {
  const { url, isSecure, isElsewhere, stepsBehind, stepsAhead } = store;
  const move = (direction: 'back' | 'forward' | 'reload', run: () => void) => () => {
    store.begin(direction);
    run();
  };
  return (
    <div class={styles.bar}>
      <HeaderButton icon="close" label={translate('CLOSE')} onTap={backOrHome} />
      <h1 class={styles.site}>
        {!isElsewhere.value && (
          <AppIcon name={isSecure ? 'lock' : 'unlock-account'} size={14} color={isSecure ? GREEN : RED} />
        )}
        <span>{isElsewhere.value ? translate('WEB_PAGE.OTHER_PAGE') : url.host.replace(/^www\./, '')}</span>
      </h1>
      {stepsBehind.value > 0 && (
        <HeaderButton
          icon="back"
          label={translate('WEB_PAGE.BACK')}
          onTap={move('back', () => history.back())}
        />
      )}
      {stepsAhead.value > 0 && (
        <HeaderButton
          icon="forward"
          label={translate('WEB_PAGE.FORWARD')}
          onTap={move('forward', () => history.forward())}
        />
      )}
      {/* Further on, both would take the first page: the browser tells no other address. */}
      {showActions && !isElsewhere.value && (
        <>
          <HeaderButton
            icon="refresh"
            label={translate('WEB_PAGE.RELOAD')}
            onTap={move('reload', onReload)}
          />
          <HeaderButton
            icon="share"
            label={translate('WEB_PAGE.SHARE')}
            onTap={() => shareViaSystem(url.href, url.host)}
          />
        </>
      )}
    </div>
  );
}

const GREEN = 'var(--color-success)';
const RED = 'var(--color-error)';
