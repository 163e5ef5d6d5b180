import { countsUse } from '../guards/countsUse';
import { needsMainClass } from '../guards/needsMainClass';
import { needsZmyAccount } from '../guards/needsZmyAccount';
import { comingSoon, moduleOf, page } from './rows';

export const passesModule = moduleOf({
  '': page('/', comingSoon('BUY_CREDIT_BUNDLES')),
  mixes: page('/pass-mix', comingSoon('MIXTE'), [countsUse('TELCO.SERVICES.PASS.MIX')]),
  voice: page('/buy-voice', comingSoon('TELCO_BUY_VOICE'), [
    countsUse('TELCO.SERVICES.PASS.VOICE'),
    needsZmyAccount,
  ]),
  p2p_credit: page('/p2p-transfert', comingSoon('TELCO_P2P'), [
    needsMainClass,
    countsUse('TELCO.SERVICES.P2P'),
  ]),
  data: page('/buy-data', comingSoon('BUY_DATA_BUNDLES'), [countsUse('TELCO.SERVICES.PASS.DATA')]),
  international_packages: page('/international-packages', comingSoon('TELCO_INT_FORFAIT'), [
    countsUse('TELCO.SERVICES.PASS.INTERNATIONAL'),
  ]),
  travel_packages: page('/travel-packages', comingSoon('TRAVEL_PASS'), [
    countsUse('TELCO.SERVICES.PASS.TRAVEL'),
  ]),
  roaming_voice_packages: page('/roaming-packages/voice', comingSoon('TRAVEL_PASS'), [
    countsUse('TELCO.SERVICES.PASS.ROAMING_VOICE'),
  ]),
  roaming_data_packages: page('/roaming-packages/data', comingSoon('TRAVEL_PASS'), [
    countsUse('TELCO.SERVICES.PASS.ROAMING_DATA'),
  ]),
});
