import { translate } from '../../../core/translations/translate';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { imageFromSource } from '../../../widgets/images/imageFromSource';
import { useSingleRun } from '../../../widgets/useSingleRun';
import { playChannel } from '../../playChannel';
import type { TvChannel } from '../buckets/TvBucket';
import styles from './TvCurrentProgrammeCard.module.css';
import type { TvProgramme } from './TvProgramme';

/** What is on now: a tap plays the channel. */
export function TvCurrentProgrammeCard({
  programme,
  channel,
}: {
  programme: TvProgramme;
  channel: TvChannel;
}) {
  const { title, duration, category, language, imageUrl, isLive } = programme;
  const { streamingUrl, icon } = channel;
  const { run } = useSingleRun(() => playChannel(streamingUrl!, programme));
  return (
    <button type="button" class={styles.card} disabled={!streamingUrl} onClick={run}>
      <span class={styles.picture}>
        {imageFromSource(imageUrl ?? icon ?? '', { width: '100%', height: 170, fit: 'cover' })}
        <span class={styles.badge}>{translate(isLive ? 'CORNER_TV.IS_LIVE' : 'CORNER_TV.IN_PROGRESS')}</span>
        {streamingUrl && (
          <span class={styles.play}>
            <AppIcon name="play" size={32} />
          </span>
        )}
      </span>
      <span class={styles.texts}>
        <span class={styles.heading}>
          <strong class={styles.title}>{title}</strong>
          {duration}
        </span>
        {category && <span>{category}</span>}
        {language && <span>{translate('CORNER_TV.LANGUAGE', { params: { LANGUAGE: language } })}</span>}
      </span>
    </button>
  );
}
