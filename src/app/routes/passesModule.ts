/*
 * Lists the pages on which credit and bundles are bought. The rows differ in settings rather than
 * in code: the helpers from `purchasePages` give one shared page a range or a form, and the guards
 * name the service that has to be open. The start page has no guard of its own.
 */
import { ServiceKeyGuard } from '../guards/ServiceKeyGuard';
import { UserClassGuard } from '../guards/UserClassGuard';
import { ZmyAccountGuard } from '../guards/ZmyAccountGuard';
import { airtimePage, bundlePage, servicesPage } from './purchasePages';
import { moduleOf, page } from './rows';

/**
 * `telcoModule` mounts this table at `/buy-voice-data`, so `data` ends up at
 * `/telco/buy-voice-data/buy-data`.
 */
export const passesModule = moduleOf({
  '': page('/', servicesPage('BUY_CREDIT_BUNDLES')),
  mixes: page('/pass-mix', bundlePage('mix'), [new ServiceKeyGuard('TELCO.SERVICES.PASS.MIX')]),
  voice: page('/buy-voice', airtimePage('topUp', 'landlineTopUp'), [
    new ServiceKeyGuard('TELCO.SERVICES.PASS.VOICE'),
    new ZmyAccountGuard(),
  ]),
  p2p_credit: page('/p2p-transfert', airtimePage('transfer', 'landlineTransfer'), [
    new UserClassGuard(),
    new ServiceKeyGuard('TELCO.SERVICES.P2P'),
  ]),
  data: page('/buy-data', bundlePage('data'), [new ServiceKeyGuard('TELCO.SERVICES.PASS.DATA')]),
  international_packages: page('/international-packages', bundlePage('internetPass'), [
    new ServiceKeyGuard('TELCO.SERVICES.PASS.INTERNATIONAL'),
  ]),
  travel_packages: page('/travel-packages', bundlePage('travel'), [
    new ServiceKeyGuard('TELCO.SERVICES.PASS.TRAVEL'),
  ]),
  roaming_voice_packages: page('/roaming-packages/voice', bundlePage('roamingVoice'), [
    new ServiceKeyGuard('TELCO.SERVICES.PASS.ROAMING_VOICE'),
  ]),
  roaming_data_packages: page('/roaming-packages/data', bundlePage('roamingData'), [
    new ServiceKeyGuard('TELCO.SERVICES.PASS.ROAMING_DATA'),
  ]),
});
