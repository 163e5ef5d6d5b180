import { ServiceKeyGuard } from '../guards/ServiceKeyGuard';
import { comingSoon, moduleOf, page } from './rows';

export const eSportsModule = moduleOf({
  '': page('/', comingSoon('ESPORT')),
  offers: page('/streaming/', comingSoon('ESPORT')),
  streaming: page('/streaming/:offer', comingSoon('ESPORT')),
  channel: page('/channel/:channelId', comingSoon('ESPORT')),
});

export const tvCornerModule = moduleOf({
  '': page('/', comingSoon('CORNER_TV'), [new ServiceKeyGuard('CORNER.TV')]),
  detail_service_page: page('/detail/:id', comingSoon('CORNER_TV'), [new ServiceKeyGuard('CORNER.DETAIL')]),
  see_all_programs_by_channel: page('/see-all-program/:id/:bucket', comingSoon('CORNER_TV'), [
    new ServiceKeyGuard('CORNER.SEE_ALL_PROGRAM'),
  ]),
});
