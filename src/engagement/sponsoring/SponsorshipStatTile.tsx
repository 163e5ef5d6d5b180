/*
 * Draws the count of one state as a button with its label. The state picks the text and, as
 * `data-state`, is there for the style; what a tap does is left to the caller.
 */
import { translate } from '../../core/translations/translate';
import type { ReferralState } from './SponsorshipRepository';
import styles from './SponsorshipStatTile.module.css';

interface SponsorshipStatTileProps {
  state: ReferralState;
  count: number;
  onTap: () => unknown;
}

/** How many invitations are in one state; a tap lists them. */
export function SponsorshipStatTile({ state, count, onTap }: SponsorshipStatTileProps) {
  return (
    <button type="button" class={styles.tile} data-state={state} onClick={onTap}>
      <span class={styles.ring}>
        <strong>{count}</strong>
      </span>
      {translate(`SPONSORSHIP.COUNT_${state}`)}
    </button>
  );
}
