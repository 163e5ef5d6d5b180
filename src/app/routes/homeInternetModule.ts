import { ServiceKeyGuard } from '../guards/ServiceKeyGuard';
import { bundlePage, servicesPage } from './purchasePages';
import { moduleOf, page } from './rows';
import { consumptionPage } from './telcoModule';

const count = (service: string) => [new ServiceKeyGuard(`TELCO.CORVANE_INTERNET.${service}`)];

export const homeInternetModule = moduleOf({
  '': page('/', servicesPage('HOME_INTERNET')),
  nettora: page('/nettora', bundlePage('nettora'), count('NETTORA')),
  nettora_cgu: page(
    '/nettora-cgu',
    () => import('../../telco/consumption/internet/NettoraTermsPage').then((it) => it.NettoraTermsPage),
    count('NETTORA_CGU'),
  ),
  nettora_conso: page('/nettora-conso', consumptionPage, count('NETTORA_CONSO')),
});
