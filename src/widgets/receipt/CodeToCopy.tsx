import { translate } from '../../core/translations/translate';
import { AppIcon } from '../icons/AppIcon';
import { shareViaSystem } from '../sharing/shareViaSystem';
import styles from './CodeToCopy.module.css';
import type { ReceiptCode } from './Receipt';

/** Large and on a line of its own: whoever types it on a meter looks up and down at each digit. */
export function CodeToCopy({ label, value, shareText }: ReceiptCode) {
  return (
    <div class={styles.code}>
      <p>{label}</p>
      <button
        type="button"
        aria-label={translate('RECAP_PAGE.SHARE_CODE')}
        onClick={() => void shareViaSystem(shareText)}
      >
        <AppIcon name="share" size={20} />
      </button>
      <strong>{value}</strong>
    </div>
  );
}
