/*
 * Shows a channel's current programme and, below it, the upcoming ones by day. The store holds the
 * channel, the guide and the filter; this page starts the load and draws what they hold. The
 * filter narrows the day guide only, while the next programme is taken from the unfiltered list.
 */
import { useEffect } from 'preact/hooks';
import { container } from '../../core/Container';
import type { PageProps } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { HeaderButton } from '../../widgets/frames/HeaderButton';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { LoadedList } from '../../widgets/sections/LoadedList';
import { useEntry } from '../../widgets/stack/EntryContext';
import { useStore } from '../../widgets/useStore';
import { ChannelProgramsStore } from './ChannelProgramsStore';
import { DayGuide } from './guide/DayGuide';
import { TvCurrentProgrammeCard } from './guide/TvCurrentProgrammeCard';
import { WatchAnyway } from './WatchAnyway';

/** What a channel shows now, and on the days to come. */
export function ChannelProgramsPage(props: PageProps) {
  const { handle } = useEntry();
  const store = useStore(() => new ChannelProgramsStore(container, props, handle));
  useEffect(() => void store.guide.load(), [store]);
  // The store sets the channel before it asks for the programmes, so the header has its name while
  // they load. Where no channel is found the guide stays empty, and the cards that need a channel
  // aren't drawn.
  const channel = store.channel.value;
  const filterButton = store.hasFilter && (
    <HeaderButton icon="filter" label={translate('CORNER_TV.FILTER')} onTap={() => store.askFilter()} />
  );
  return (
    <BasicPage header={<PageHeader title={channel?.name} actions={filterButton} />}>
      <LoadedList
        list={store.guide}
        emptyText={translate('CORNER_TV.NO_PROGRAMS')}
        emptyIcon="yondo_abonnement-tv"
      >
        {([guide]) => (
          <>
            <TvCurrentProgrammeCard programme={guide!.current} channel={channel!} />
            <DayGuide programmes={store.shown.value} next={guide!.upcoming[0]} />
          </>
        )}
      </LoadedList>
      <WatchAnyway guide={store.guide} channel={channel} />
    </BasicPage>
  );
}
