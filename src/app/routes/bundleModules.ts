import { countsUse } from '../guards/countsUse';
import { comingSoon, moduleOf, page } from './rows';

/** Where these modules are mounted, each visit is counted already. */
export const voiceBundlesModule = moduleOf({
  '': page('/', comingSoon('BUY_VOICE_BUNDLES')),
  pemaro: page('/pemaro', comingSoon('PEMARO'), [countsUse('TELCO.SERVICES.BUY_VOICE_BUNDLES.PEMARO')]),
});

export const dataBundlesModule = moduleOf({
  '': page('/', comingSoon('BUY_DATA_BUNDLES')),
  netvo: page('/netvo', comingSoon('NETVO'), [countsUse('TELCO.SERVICES.BUY_DATA_BUNDLES.NETVO')]),
  netvo_plus: page('/netvo-plus', comingSoon('NETVO'), [
    countsUse('TELCO.SERVICES.BUY_DATA_BUNDLES.NETVO_PLUS'),
  ]),
  palvo: page('/palvo', comingSoon('PALVO'), [countsUse('TELCO.SERVICES.BUY_DATA_BUNDLES.PALVO')]),
  palvo_1gb: page('/palvo-1gb', comingSoon('PALVO_1GO'), [
    countsUse('TELCO.SERVICES.BUY_DATA_BUNDLES.PALVO_1GB'),
  ]),
  data_night: page('/data-night', comingSoon('DATA_NIGHT'), [
    countsUse('TELCO.SERVICES.BUY_DATA_BUNDLES.DATA_NIGHT'),
  ]),
  data_krc: page('/data-krc', comingSoon('DATA_KCR'), [
    countsUse('TELCO.SERVICES.BUY_DATA_BUNDLES.DATA_KRC'),
  ]),
});
