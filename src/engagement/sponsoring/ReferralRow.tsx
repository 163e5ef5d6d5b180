/*
 * Lays out one invitation as a list row: the invited number as the title, the day and the state
 * beneath it, and at the end whatever the caller passes as children. It keeps no state and handles
 * no taps itself, so a list without actions can use it as well.
 */
import type { ComponentChildren } from 'preact';
import { translate } from '../../core/translations/translate';
import { storedNumberText } from '../../widgets/contacts/numberText';
import { formatDay } from '../../widgets/dates/dateTexts';
import { IconMark } from '../../widgets/icons/IconMark';
import { ListRow } from '../../widgets/sections/ListRow';
import styles from './ReferralRow.module.css';
import type { ReferralRecord } from './SponsorshipRepository';

interface ReferralRowProps {
  referral: ReferralRecord;
  /** What can be done about it. */
  children?: ComponentChildren;
}

/** Who was invited, when, and what became of it. */
export function ReferralRow({ referral, children }: ReferralRowProps) {
  // Without a `createdAt` the note holds the state alone. The raw state goes along as
  // `fallbackKey`, as the back end may send one that has no text here.
  const { child, createdAt, state } = referral;
  return (
    <ListRow
      mark={<IconMark icon="app_user" />}
      title={<strong class={styles.number}>{storedNumberText(child)}</strong>}
      note={
        <>
          {createdAt && formatDay(createdAt)}
          <span class={styles.state} data-state={state}>
            {translate(`SPONSORSHIP.STATE_${state}`, { fallbackKey: state })}
          </span>
        </>
      }
      end={children}
    />
  );
}
