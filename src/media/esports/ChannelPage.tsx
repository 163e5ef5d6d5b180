/*
 * Shows the programmes of one channel, those that are on now before the others, and lets the
 * current ones be played by whoever is admitted. The channel and the admission load side by side.
 * The channel brings the programmes, while the admission only decides whether the stream's link is
 * handed down. Without that link the same cards appear, but none can be played.
 */
import { useEffect } from 'preact/hooks';
import { Loaded } from '../../backend/Loaded';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { readRouteId } from '../../core/navigation/readRouteId';
import type { PageProps } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { BasicPage } from '../../widgets/frames/BasicPage';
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

/** All games of a channel. They can be watched by whoever has the pass for its `offer`: most links know the channel only. */
export function ChannelPage({ params: { channelId = '' }, query, data }: PageProps) {
  const sports = container.get(SportsRepository);
  const channel = useStore(() => new Loaded(() => sports.getChannel(channelId)));
  // Whoever comes from the live channels has shown it there.
  const admission = useStore(
    () => new Loaded(async () => data !== undefined || sports.hasSubscribed(readRouteId(query.offer))),
  );
  // Neither load waits for the other, so a slow or failed subscription check doesn't hold back the
  // request for the programmes.
  useEffect(() => {
    trackScreen('channel-program', 'ChannelPage');
    void channel.load();
    void admission.load();
  }, [channel, admission]);
  // The loaded channel comes first, then the one handed over by the page before, then the bare id.
  // The choice is between whole objects: a loaded channel without a name falls back to the id,
  // even where the handed one had a name.
  const { name = channelId } = channel.value ?? (data as StreamChannel | undefined) ?? {};
  return (
    <BasicPage header={<PageHeader title={translate(`ESPORT.${channelId}`, { fallbackKey: name })} />}>
      <LoadedContent loaded={channel} skeleton={<ListPlaces />}>
        {({ programmes, link }) => (
          <>
            {/* Whoever may have the pass can ask again. */}
            <LoadedContent loaded={admission}>{() => null}</LoadedContent>
            <ChannelFullProgramPage programmes={programmes} link={admission.value ? link : undefined} />
          </>
        )}
      </LoadedContent>
    </BasicPage>
  );
}

interface ProgramProps extends Pick<StreamChannel, 'programmes'> {
  /** Of the live stream, for those who may watch it. */
  link: string | undefined;
}

/**
 * Gets the link only after admission, so an undefined link means that nothing here can be played,
 * whatever the programmes say of themselves.
 */
function ChannelFullProgramPage({ programmes, link }: ProgramProps) {
  useEffect(() => trackScreen('channel-full-program', 'ChannelFullProgramPage'), []);
  // Either flag puts a programme under the first title, but playing needs isInProgress. One with
  // isLive alone stands there without a play button.
  const isOn = ({ isLive, isInProgress }: StreamChannel['programmes'][number]) => isLive || isInProgress;
  const nowPlaying = programmes.filter(isOn);
  // The exact opposite of the filter above, so each programme lands in one list and in one only.
  const others = programmes.filter((programme) => !isOn(programme));
  return (
    <div class={styles.programmes}>
      <SectionTitle title={translate('ESPORT.NOW_PLAYING')} />
      {nowPlaying.map((programme) => (
        <ProgrammeCard
          key={programme.start.getTime()}
          programme={programme}
          onPlay={link && programme.isInProgress ? () => watchStream(link, programme.title) : undefined}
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
