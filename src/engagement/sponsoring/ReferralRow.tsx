import type { ComponentChildren } from 'preact';
import { translate } from '../../core/translations/translate';
import { storedNumberText } from '../../widgets/contacts/numberText';
import { formatDay } from '../../widgets/dates/dateTexts';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { IconMark } from '../../widgets/icons/IconMark';
import styles from './ReferralRow.module.css';
import type { ReferralRecord } from './SponsorshipRepository';

interface ReferralRowProps {
  referral: ReferralRecord;
  /** What can be done about it. */
  children?: ComponentChildren;
}

/** Who was invited, when, and what became of it. */
export function ReferralRow({ referral, children }: ReferralRowProps) {
  const { child, createdAt, state } = referral;
  return (
    <div class={styles.row}>
      <IconMark>
        <AppIcon name="app_user" size={20} />
      </IconMark>
      <div class={styles.who}>
        <strong>{storedNumberText(child)}</strong>
        {createdAt && <p>{formatDay(createdAt)}</p>}
        <p class={styles.state} data-state={state}>
          {translate(`SPONSORSHIP.STATE_${state}`, { fallbackKey: state })}
        </p>
      </div>
      {children}
    </div>
  );
}
