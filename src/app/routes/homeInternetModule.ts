import { countsUse } from '../guards/countsUse';
import { comingSoon, moduleOf, page } from './rows';

export const homeInternetModule = moduleOf({
  '': page('/', comingSoon('HOME_INTERNET')),
  nettora: page('/nettora', comingSoon('NETTORA'), [countsUse('TELCO.CORVANE_INTERNET.NETTORA')]),
  nettora_cgu: page('/nettora-cgu', comingSoon('NETTORA_CGU'), [
    countsUse('TELCO.CORVANE_INTERNET.NETTORA_CGU'),
  ]),
  nettora_conso: page('/nettora-conso', comingSoon('NETTORA_CONSO'), [
    countsUse('TELCO.CORVANE_INTERNET.NETTORA_CONSO'),
  ]),
});
