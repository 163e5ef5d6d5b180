import { useEffect } from 'preact/hooks';
import { Loaded } from '../../backend/Loaded';
import { container } from '../../core/Container';
import type { PageProps } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { LoadedList } from '../../widgets/sections/LoadedList';
import { PlainMessage } from '../../widgets/sections/PlainMessage';
import { useEntry } from '../../widgets/stack/EntryContext';
import { useStore } from '../../widgets/useStore';
import { PicturePlaces } from '../PicturePlaces';
import { enterBucket } from './buckets/enterBucket';
import { type Admission, accessProblem } from './buckets/openBucket';
import type { TvBucket } from './buckets/TvBucket';
import { StreamingRepository } from './StreamingRepository';
import { TvChannelCard } from './TvChannelCard';

/** What the channels of a bucket show now. */
export function TvServiceDetailPage({ params, data }: PageProps) {
  const { handle } = useEntry();
  const { admittedTo } = (data ?? {}) as Admission;
  const entered = useStore(() => {
    const entrance = { id: params.id, data, page: handle };
    return new Loaded(() => enterBucket(container.get(StreamingRepository), entrance), accessProblem);
  });
  useEffect(() => void entered.load(), [entered]);
  return (
    <BasicPage header={<PageHeader title={(entered.value?.[0] ?? admittedTo)?.name} />}>
      <LoadedList list={entered} emptyText="" skeleton={<PicturePlaces />}>
        {([bucket]) => <Channels bucket={bucket!} />}
      </LoadedList>
    </BasicPage>
  );
}

function Channels({ bucket }: { bucket: TvBucket }) {
  const { channels } = bucket;
  if (!channels.length) return <PlainMessage>{translate('CORNER_TV.GETTING_BUCKETS_IS_EMPTY')}</PlainMessage>;
  return channels.map((channel) => <TvChannelCard key={channel.id} channel={channel} bucket={bucket} />);
}
