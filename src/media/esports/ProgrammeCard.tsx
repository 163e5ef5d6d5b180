/*
 * Draws one programme with its title, start and whatever else is known of it. With onPlay the
 * whole card is a button with a play icon; without it, the same content stands in a plain box that
 * takes no taps.
 */
import { serverNow } from '../../core/serverTime';
import { translate } from '../../core/translations/translate';
import { formatDateTimeLong } from '../../widgets/dates/dateTexts';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { useSingleRun } from '../../widgets/useSingleRun';
import styles from './ProgrammeCard.module.css';
import type { TVProgram } from './StreamChannel';

interface ProgrammeCardProps {
  programme: TVProgram;
  /** Says whether it has begun. */
  showsState?: boolean;
  /** Only for what can be watched now. */
  onPlay?: () => Promise<unknown>;
}

/** A game, and when it is shown. */
export function ProgrammeCard({ programme, showsState = false, onPlay }: ProgrammeCardProps) {
  const { title, competition, start, language, isLive } = programme;
  // Called even without onPlay, because hooks must run in the same order on each render; the
  // choice of element comes after it.
  const { run } = useSingleRun(onPlay);
  const content = (
    <>
      <span class={styles.heading}>
        <strong>{title}</strong>
        {showsState && (
          <span class={styles.state} data-live={isLive}>
            {stateText(programme)}
          </span>
        )}
        {onPlay && <AppIcon name="play" size={20} />}
      </span>
      {competition && <span>{competition}</span>}
      <span>{formatDateTimeLong(start, { separator: '/' })}</span>
      {language && <span>{`${translate('ESPORT.LANGUAGE')} ${language}`}</span>}
    </>
  );
  if (!onPlay) return <div class={styles.card}>{content}</div>;
  return (
    <button type="button" class={styles.card} onClick={run}>
      {content}
    </button>
  );
}

/**
 * The live flag outweighs the clock. Without an end the start takes its place: a programme set for
 * 20:00 has not started at 19:59 and has ended at 20:01.
 */
function stateText({ isLive, start, end = start }: TVProgram): string {
  if (isLive) return translate('ESPORT.LIVEBROADCAST');
  return translate(end.getTime() < serverNow() ? 'ESPORT.ENDED' : 'ESPORT.NO_STARTED');
}
