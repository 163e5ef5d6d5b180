import { ServiceKeyGuard } from '../guards/ServiceKeyGuard';
import { UserClassGuard } from '../guards/UserClassGuard';
import { ZmyAccountGuard } from '../guards/ZmyAccountGuard';
import { comingSoon, moduleOf, page } from './rows';

export const passesModule = moduleOf({
  '': page('/', comingSoon('BUY_CREDIT_BUNDLES')),
  mixes: page('/pass-mix', comingSoon('MIXTE'), [new ServiceKeyGuard('TELCO.SERVICES.PASS.MIX')]),
  voice: page('/buy-voice', comingSoon('TELCO_BUY_VOICE'), [
    new ServiceKeyGuard('TELCO.SERVICES.PASS.VOICE'),
    new ZmyAccountGuard(),
  ]),
  p2p_credit: page('/p2p-transfert', comingSoon('TELCO_P2P'), [
    new UserClassGuard(),
    new ServiceKeyGuard('TELCO.SERVICES.P2P'),
  ]),
  data: page('/buy-data', comingSoon('BUY_DATA_BUNDLES'), [new ServiceKeyGuard('TELCO.SERVICES.PASS.DATA')]),
  international_packages: page('/international-packages', comingSoon('TELCO_INT_FORFAIT'), [
    new ServiceKeyGuard('TELCO.SERVICES.PASS.INTERNATIONAL'),
  ]),
  travel_packages: page('/travel-packages', comingSoon('TRAVEL_PASS'), [
    new ServiceKeyGuard('TELCO.SERVICES.PASS.TRAVEL'),
  ]),
  roaming_voice_packages: page('/roaming-packages/voice', comingSoon('TRAVEL_PASS'), [
    new ServiceKeyGuard('TELCO.SERVICES.PASS.ROAMING_VOICE'),
  ]),
  roaming_data_packages: page('/roaming-packages/data', comingSoon('TRAVEL_PASS'), [
    new ServiceKeyGuard('TELCO.SERVICES.PASS.ROAMING_DATA'),
  ]),
});
