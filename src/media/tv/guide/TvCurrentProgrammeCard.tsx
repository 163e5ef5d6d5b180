import { translate } from '../../../core/translations/translate';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { imageFromSource } from '../../../widgets/images/imageFromSource';
import { PictureCard } from '../../../widgets/sections/PictureCard';
import { playChannel } from '../../playChannel';
import type { TvChannel } from '../buckets/TvBucket';
import { ProgrammeFacts } from './ProgrammeFacts';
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
  const { duration, imageUrl, isLive } = programme;
  const { streamingUrl, icon } = channel;
  return (
    <PictureCard onTap={streamingUrl ? () => playChannel(streamingUrl, programme) : undefined}>
      <span class={styles.picture}>
        {imageFromSource(imageUrl ?? icon ?? '', { width: '100%', height: 170, fit: 'cover' })}
        <span class={styles.badge}>{translate(isLive ? 'CORNER_TV.IS_LIVE' : 'CORNER_TV.IN_PROGRESS')}</span>
        {streamingUrl && (
          <span class={styles.play}>
            <AppIcon name="play" size={32} />
          </span>
        )}
      </span>
      <ProgrammeFacts programme={programme} aside={duration} />
    </PictureCard>
  );
}
