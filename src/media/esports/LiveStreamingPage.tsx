/*
 * Lists the channels with live streams for subscribers of an offer, each with two programmes and a
 * way to its full page. The offer's id decides everything: loadChannels checks the subscription
 * with it before it asks for channels, and leads others to the shop. Each block passes its channel
 * and the offer on to the channel page, which takes a handed channel as proof of admission.
 */
import { useEffect } from 'preact/hooks';
import { Loaded } from '../../backend/Loaded';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { queryText } from '../../core/navigation/address';
import { openRoute } from '../../core/navigation/navigation';
import type { Layer } from '../../core/navigation/PageStack';
import { readRouteId } from '../../core/navigation/readRouteId';
import type { PageProps } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { pathSegment } from '../../core/values/pathSegment';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { LoadedList } from '../../widgets/sections/LoadedList';
import { SectionTitle } from '../../widgets/sections/SectionTitle';
import { ActionButton } from '../../widgets/sheets/ActionButton';
import { useEntry } from '../../widgets/stack/EntryContext';
import { useStore } from '../../widgets/useStore';
import { leaveForSubscription } from '../offerSubscription';
import { playChannel } from '../playChannel';
import styles from './LiveStreamingPage.module.css';
import { ProgrammeCard } from './ProgrammeCard';
import { SportsRepository } from './SportsRepository';
import type { StreamChannel } from './StreamChannel';
import { watchStream } from './watchStream';

/** The live channels of an offer, for those who have subscribed to it. */
export function LiveStreamingPage(props: PageProps) {
  // The handle stands for this very page, so that the load can close it, or see that the customer
  // has left it, after a slow answer.
  const { handle } = useEntry();
  const channels = useStore(() => new Loaded(() => loadChannels(props, handle)));
  useEffect(() => {
    trackScreen('live-streaming', 'LiveStreamingPage');
    void channels.load();
  }, [channels]);
  const offer = offerOf(props);
  // The list is also empty where no offer was named, and that gets a text of its own.
  const emptyKey = offer === undefined ? 'ESPORT.UNAVAILABLE' : 'ESPORT.OFFERS_EMPTY';
  return (
    <BasicPage header={<PageHeader title={translate('ESPORT.WATCH_LIVE')} />}>
      <LoadedList list={channels} emptyText={translate(emptyKey)} emptyIcon="esport">
        {(found) =>
          found.map((channel) => <ChannelBlock key={channel.key} channel={channel} offer={offer} />)
        }
      </LoadedList>
    </BasicPage>
  );
}

function offerOf({ params, query }: PageProps): number | undefined {
  // With || an empty path parameter gives way to the query too, which ?? would not do.
  return readRouteId(params.offer || query.offer);
}

/**
 * Gives an empty list both without an offer and after the customer was sent away. A failed
 * subscription check is thrown on instead, so that it isn't taken for a missing subscription.
 */
async function loadChannels(props: PageProps, page: Layer<unknown>): Promise<readonly StreamChannel[]> {
  const sports = container.get(SportsRepository);
  const offer = offerOf(props);
  // Nobody can tell who has paid for it.
  if (offer === undefined) return [];
  // The check comes first: channels carry the links of their streams and are fetched for
  // subscribers only.
  if (await sports.hasSubscribed(offer)) return sports.getChannels();
  // Waits for the customer's answer, so the list goes on loading while the question is open and
  // doesn't call itself empty behind it.
  await leaveForSubscription(page, 'ESPORT', props.query.passId);
  return [];
}

/**
 * Shows the last two programmes in the order received: of five the fourth and fifth, of one just
 * that one. The heading plays through watchStream, which also reports to the analytics; a live
 * programme's card calls playChannel itself and hands it the title and description.
 */
function ChannelBlock({ channel, offer }: { channel: StreamChannel; offer: number | undefined }) {
  const { key, name, link, programmes } = channel;
  return (
    <section class={styles.channel}>
      <SectionTitle
        title={name}
        actionLabel={translate('ESPORT.WATCH_LIVES')}
        icon="play"
        onTap={() => watchStream(link, name)}
      />
      {programmes.slice(-2).map((programme) => (
        <ProgrammeCard
          key={programme.start.getTime()}
          programme={programme}
          onPlay={programme.isLive ? () => playChannel(link, programme) : undefined}
          showsState
        />
      ))}
      <ActionButton
        label={translate('ESPORT.SEE_FULL_CHANNEL_PROGRAMME')}
        onTap={() =>
          openRoute(`/e-sports/channel/${pathSegment(key)}`, {
            arguments: channel,
            query: queryText({ offer }),
          })
        }
      />
    </section>
  );
}
