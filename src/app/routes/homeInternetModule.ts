import type { CountedKey } from '../../catalogue/countedKeys';
import { ServiceKeyGuard } from '../guards/ServiceKeyGuard';
import { bundlePage, servicesPage } from './purchasePages';
import { moduleOf, page } from './rows';
import { consumptionPage } from './telcoModule';

const count = (key: CountedKey) => [new ServiceKeyGuard(key)];

export const homeInternetModule = moduleOf({
  '': page('/', servicesPage('HOME_INTERNET')),
  nettora: page('/nettora', bundlePage('nettora'), count('TELCO.CORVANE_INTERNET.NETTORA')),
  nettora_cgu: page(
    '/nettora-cgu',
    () => import('../../telco/consumption/internet/NettoraTermsPage').then((it) => it.NettoraTermsPage),
    count('TELCO.CORVANE_INTERNET.NETTORA_CGU'),
  ),
  nettora_conso: page('/nettora-conso', consumptionPage, count('TELCO.CORVANE_INTERNET.NETTORA_CONSO')),
});
