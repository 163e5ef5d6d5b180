import { translate } from '../../core/translations/translate';
import { spacedNumber } from '../../core/values/spacedNumber';
import { HeaderButton } from '../../widgets/frames/HeaderButton';
import { AppIcon } from '../../widgets/icons/AppIcon';
import styles from './LineRow.module.css';

interface LineRowProps {
  number: string;
  /** The one in use: it can't be opened nor taken away. */
  isActive: boolean;
  onOpen: () => unknown;
  /** Adds a button that takes the line away. */
  onDetach?: () => unknown;
}

/** One of the customer's lines. */
export function LineRow({ number, isActive, onOpen, onDetach }: LineRowProps) {
  return (
    <div class={styles.row}>
      <button type="button" class={styles.line} aria-current={isActive} disabled={isActive} onClick={onOpen}>
        <span class={styles.mark}>{isActive && <AppIcon name="check" size={16} />}</span>
        {spacedNumber(number)}
      </button>
      {onDetach && !isActive && (
        <HeaderButton
          icon="delete"
          label={translate('ACCOUNTPAGE.DETACH', { params: { msisdn: spacedNumber(number) } })}
          onTap={onDetach}
        />
      )}
    </div>
  );
}
