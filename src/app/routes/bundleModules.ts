import { ServiceKeyGuard } from '../guards/ServiceKeyGuard';
import { bundlePage, servicesPage } from './purchasePages';
import { moduleOf, page } from './rows';

/** Where these modules are mounted, each visit is counted already. */
export const voiceBundlesModule = moduleOf({
  '': page('/', servicesPage('BUY_VOICE_BUNDLES')),
  pemaro: page('/pemaro', bundlePage('pemaro'), [
    new ServiceKeyGuard('TELCO.SERVICES.BUY_VOICE_BUNDLES.PEMARO'),
  ]),
});

export const dataBundlesModule = moduleOf({
  '': page('/', servicesPage('BUY_DATA_BUNDLES')),
  netvo: page('/netvo', bundlePage('netvo'), [new ServiceKeyGuard('TELCO.SERVICES.BUY_DATA_BUNDLES.NETVO')]),
  netvo_plus: page('/netvo-plus', bundlePage('netvoPlus'), [
    new ServiceKeyGuard('TELCO.SERVICES.BUY_DATA_BUNDLES.NETVO_PLUS'),
  ]),
  palvo: page('/palvo', bundlePage('palvo'), [new ServiceKeyGuard('TELCO.SERVICES.BUY_DATA_BUNDLES.PALVO')]),
  palvo_1gb: page('/palvo-1gb', bundlePage('palvo1g'), [
    new ServiceKeyGuard('TELCO.SERVICES.BUY_DATA_BUNDLES.PALVO_1GB'),
  ]),
  data_night: page('/data-night', bundlePage('dataNight'), [
    new ServiceKeyGuard('TELCO.SERVICES.BUY_DATA_BUNDLES.DATA_NIGHT'),
  ]),
  data_krc: page('/data-krc', bundlePage('korimuCoin'), [
    new ServiceKeyGuard('TELCO.SERVICES.BUY_DATA_BUNDLES.DATA_KRC'),
  ]),
  // The operator spells it in two ways.
  data_kcr: page('/data-kcr', bundlePage('korimuCoin'), [
    new ServiceKeyGuard('TELCO.SERVICES.BUY_DATA_BUNDLES.DATA_KCR'),
  ]),
});
