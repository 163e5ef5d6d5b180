import { useEffect } from 'preact/hooks';
import { Loaded } from '../../backend/Loaded';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import type { PageProps } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { AppScold } from '../../widgets/frames/AppScold';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { ListPlaces } from '../../widgets/sections/ListPlaces';
import { LoadedContent } from '../../widgets/sections/LoadedContent';
import { PlainMessage } from '../../widgets/sections/PlainMessage';
import { SectionTitle } from '../../widgets/sections/SectionTitle';
import { useStore } from '../../widgets/useStore';
import styles from './ChannelPage.module.css';
import { ProgrammeCard } from './ProgrammeCard';
import { SportsRepository } from './SportsRepository';
import type { StreamChannel } from './StreamChannel';
import { watchStream } from './watchStream';

/** All games of a channel. */
export function ChannelPage({ params: { channelId = '' }, data }: PageProps) {
  const channel = useStore(() => new Loaded(() => container.get(SportsRepository).getChannel(channelId)));
  useEffect(() => {
    trackScreen('channel-program', 'ChannelPage');
    void channel.load();
  }, [channel]);
  const { name = channelId } = channel.value ?? (data as StreamChannel | undefined) ?? {};
  return (
    <AppScold header={<PageHeader title={translate(`ESPORT.${channelId}`, { fallbackKey: name })} />}>
      <LoadedContent loaded={channel} skeleton={<ListPlaces />}>
        {(found) => <ChannelFullProgramPage channel={found} />}
      </LoadedContent>
    </AppScold>
  );
}

function ChannelFullProgramPage({ channel: { link, programmes } }: { channel: StreamChannel }) {
  useEffect(() => trackScreen('channel-full-program', 'ChannelFullProgramPage'), []);
  const isOn = ({ isLive, isInProgress }: StreamChannel['programmes'][number]) => isLive || isInProgress;
  const nowPlaying = programmes.filter(isOn);
  const others = programmes.filter((programme) => !isOn(programme));
  return (
    <div class={styles.programmes}>
      <SectionTitle title={translate('ESPORT.NOW_PLAYING')} />
      {nowPlaying.map((programme) => (
        <ProgrammeCard
          key={programme.start.getTime()}
          programme={programme}
          onPlay={programme.isInProgress ? () => watchStream(link, programme.title) : undefined}
        />
      ))}
      {!nowPlaying.length && <PlainMessage>{translate('ESPORT.NO_LIVE_MATCH')}</PlainMessage>}
      <SectionTitle title={translate('ESPORT.FULL_MATCH_PROGRAMME')} />
      {others.map((programme) => (
        <ProgrammeCard key={programme.start.getTime()} programme={programme} />
      ))}
      {!others.length && <PlainMessage>{translate('ESPORT.NO_PROGRAM_LANGUAGE')}</PlainMessage>}
    </div>
  );
}
