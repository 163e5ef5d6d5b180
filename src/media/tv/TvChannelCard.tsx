import { useEffect } from 'preact/hooks';
import { Loaded } from '../../backend/Loaded';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { LoadedList } from '../../widgets/sections/LoadedList';
import { SectionTitle } from '../../widgets/sections/SectionTitle';
import { SkeletonBox } from '../../widgets/skeletons/SkeletonBox';
import { SkeletonShimmer } from '../../widgets/skeletons/SkeletonShimmer';
import { useStore } from '../../widgets/useStore';
import { openChannelPrograms } from './buckets/openBucket';
import type { TvBucket, TvChannel } from './buckets/TvBucket';
import { guideProblem } from './guide/guideProblem';
import { TvCurrentProgrammeCard } from './guide/TvCurrentProgrammeCard';
import { TvProgrammeRow } from './guide/TvProgrammeRow';
import { StreamingRepository } from './StreamingRepository';
import styles from './TvChannelCard.module.css';
import { WatchAnyway } from './WatchAnyway';

/** What a channel shows now, and next. */
export function TvChannelCard({ channel, bucket }: { channel: TvChannel; bucket: TvBucket }) {
  const guide = useStore(
    () =>
      new Loaded(
        () => container.get(StreamingRepository).getCurrentProgramsByChannel(channel.id),
        guideProblem,
      ),
  );
  useEffect(() => void guide.load(), [guide]);
  return (
    <section class={styles.channel}>
      <SectionTitle
        title={channel.name}
        actionLabel={guide.problem ? undefined : translate('CORNER_TV.FULL_PROGRAMS')}
        onTap={() => openChannelPrograms(bucket, channel)}
      />
      <LoadedList
        list={guide}
        emptyText={translate('CORNER_TV.NO_PROGRAMS')}
        emptyIcon="yondo_abonnement-tv"
        skeleton={<GuidePlaces />}
      >
        {([now]) => (
          <>
            <TvCurrentProgrammeCard programme={now!.current} channel={channel} />
            {now!.upcoming.slice(0, 1).map((next) => (
              <TvProgrammeRow key={next.title} programme={next} />
            ))}
          </>
        )}
      </LoadedList>
      <WatchAnyway guide={guide} channel={channel} />
    </section>
  );
}

/** As high as what is on now, and what comes next. */
function GuidePlaces() {
  return (
    <SkeletonShimmer>
      <div class={styles.places}>
        <SkeletonBox height={260} radius="var(--radius-m)" />
        <SkeletonBox height={111} radius="var(--radius-m)" />
      </div>
    </SkeletonShimmer>
  );
}
