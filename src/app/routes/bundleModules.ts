import { ServiceKeyGuard } from '../guards/ServiceKeyGuard';
import { comingSoon, moduleOf, page } from './rows';

/** Where these modules are mounted, each visit is counted already. */
export const voiceBundlesModule = moduleOf({
  '': page('/', comingSoon('BUY_VOICE_BUNDLES')),
  pemaro: page('/pemaro', comingSoon('PEMARO'), [
    new ServiceKeyGuard('TELCO.SERVICES.BUY_VOICE_BUNDLES.PEMARO'),
  ]),
});

export const dataBundlesModule = moduleOf({
  '': page('/', comingSoon('BUY_DATA_BUNDLES')),
  netvo: page('/netvo', comingSoon('NETVO'), [new ServiceKeyGuard('TELCO.SERVICES.BUY_DATA_BUNDLES.NETVO')]),
  netvo_plus: page('/netvo-plus', comingSoon('NETVO'), [
    new ServiceKeyGuard('TELCO.SERVICES.BUY_DATA_BUNDLES.NETVO_PLUS'),
  ]),
  palvo: page('/palvo', comingSoon('PALVO'), [new ServiceKeyGuard('TELCO.SERVICES.BUY_DATA_BUNDLES.PALVO')]),
  palvo_1gb: page('/palvo-1gb', comingSoon('PALVO_1GO'), [
    new ServiceKeyGuard('TELCO.SERVICES.BUY_DATA_BUNDLES.PALVO_1GB'),
  ]),
  data_night: page('/data-night', comingSoon('DATA_NIGHT'), [
    new ServiceKeyGuard('TELCO.SERVICES.BUY_DATA_BUNDLES.DATA_NIGHT'),
  ]),
  data_krc: page('/data-krc', comingSoon('DATA_KCR'), [
    new ServiceKeyGuard('TELCO.SERVICES.BUY_DATA_BUNDLES.DATA_KRC'),
  ]),
});
