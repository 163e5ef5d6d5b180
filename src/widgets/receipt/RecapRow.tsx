import type { ComponentChildren } from 'preact';
import { translate } from '../../core/translations/translate';
import { AppIcon } from '../icons/AppIcon';
import { shareViaSystem } from '../sharing/shareViaSystem';
import styles from './RecapRow.module.css';

interface RecapRowProps {
  label: string;
  children: ComponentChildren;
  /** Adds a button that sends this text to somebody. */
  shareText?: string;
  /** What everybody looks for first. */
  isMain?: boolean;
}

/** One line of a list of facts; it stands in a `<dl>`. */
export function RecapRow({ label, children, shareText, isMain }: RecapRowProps) {
  return (
    <div class={styles.row}>
      <dt>{label}</dt>
      <dd class={(isMain && styles.main) || (shareText && styles.shared) || undefined}>
        {children}
        {shareText && (
          <button
            type="button"
            class={styles.share}
            aria-label={translate('RECAP_PAGE.SHARE_CODE')}
            onClick={() => void shareViaSystem(shareText)}
          >
            <AppIcon name="share" size={20} />
          </button>
        )}
      </dd>
    </div>
  );
}
