/*
 * Holds two separate tables, one for e-sports and one for the TV corner, whose pages are loaded on
 * demand. The TV rows each bring a `ServiceKeyGuard` with a key of their own, while the e-sports
 * rows rely on the guards of their mount.
 */
import { ServiceKeyGuard } from '../guards/ServiceKeyGuard';
import { moduleOf, page } from './rows';

/**
 * Shared by `/streaming/` and `/streaming/:offer`, so the page must also work without an offer.
 */
const liveStreamingPage = () =>
  import('../../media/esports/LiveStreamingPage').then((it) => it.LiveStreamingPage);

export const eSportsModule = moduleOf({
  '': page('/', () => import('../../media/esports/UniversCanPage').then((it) => it.UniversCanPage)),
  offers: page('/streaming/', liveStreamingPage),
  streaming: page('/streaming/:offer', liveStreamingPage),
  channel: page('/channel/:channelId', () =>
    import('../../media/esports/ChannelPage').then((it) => it.ChannelPage),
  ),
});

export const tvCornerModule = moduleOf({
  '': page('/', () => import('../../media/tv/buckets/CornerTVPage').then((it) => it.CornerTVPage), [
    new ServiceKeyGuard('CORNER.TV'),
  ]),
  detail_service_page: page(
    '/detail/:id',
    () => import('../../media/tv/TvServiceDetailPage').then((it) => it.TvServiceDetailPage),
    [new ServiceKeyGuard('CORNER.DETAIL')],
  ),
  see_all_programs_by_channel: page(
    '/see-all-program/:id/:bucket',
    () => import('../../media/tv/ChannelProgramsPage').then((it) => it.ChannelProgramsPage),
    [new ServiceKeyGuard('CORNER.SEE_ALL_PROGRAM')],
  ),
});
