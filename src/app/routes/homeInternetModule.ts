import { ServiceKeyGuard } from '../guards/ServiceKeyGuard';
import { comingSoon, moduleOf, page } from './rows';
import { consumptionPage } from './telcoModule';

export const homeInternetModule = moduleOf({
  '': page('/', comingSoon('HOME_INTERNET')),
  nettora: page('/nettora', comingSoon('NETTORA'), [new ServiceKeyGuard('TELCO.CORVANE_INTERNET.NETTORA')]),
  nettora_cgu: page('/nettora-cgu', comingSoon('NETTORA_CGU'), [
    new ServiceKeyGuard('TELCO.CORVANE_INTERNET.NETTORA_CGU'),
  ]),
  nettora_conso: page('/nettora-conso', consumptionPage, [
    new ServiceKeyGuard('TELCO.CORVANE_INTERNET.NETTORA_CONSO'),
  ]),
});
