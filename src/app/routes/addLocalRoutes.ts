import type { CountedKey } from '../../catalogue/countedKeys';
import { type AppModule, addPageRoute, addSubModule, findSubModule } from '../../core/navigation/AppModule';
import type { PageSpec } from '../../core/navigation/route';
import { forCustomers } from '../guards/forCustomers';
import { ServiceKeyGuard } from '../guards/ServiceKeyGuard';
import { dataBundlesModule, voiceBundlesModule } from './bundleModules';
import { homeInternetModule } from './homeInternetModule';
import { airtimePage, servicesPage } from './purchasePages';

const partnerTransferPage: PageSpec = {
  load: () =>
    import('../../wallet/payments/banks/partner/PartnerTransferPage').then((it) => it.PartnerTransferPage),
};

const registrationPage: PageSpec = {
  load: () =>
    import('../../registration/form/SelfRegistrationFormPage').then((it) => it.SelfRegistrationFormPage),
};

/** What Corvane offers in Botswana only, on top of the services that all its countries share. */
export function addLocalRoutes(root: AppModule): void {
  const account = findSubModule(root, 'accounts.ZMY');
  if (account) {
    const guards = [new ServiceKeyGuard('SOM.SELF_SOM')];
    addPageRoute(account, guards, 'Self_som', registrationPage, '/self');
  }

  const financial = findSubModule(root, 'zmy.financial_services');
  if (financial) {
    const guards = [new ServiceKeyGuard('ZMY.SERVICES.FINANCIAL.WALLET_TO_BANK')];
    addPageRoute(financial, guards, 'wallet_to_bank', partnerTransferPage, '/wallet-to-bank');
  }

  addSubModule(root, homeInternetModule, 'HOME_INTERNET', '/corvane-internet/home', forCustomers);

  const passes = findSubModule(root, 'telco.voice_bundles');
  if (passes) addLocalPasses(passes);
}

function addLocalPasses(passes: AppModule): void {
  const count = (key: CountedKey) => [new ServiceKeyGuard(key)];
  addPageRoute(
    passes,
    count('TELCO.SERVICES.P2P_BONUS'),
    'bonus_transfert',
    airtimePage('bonus'),
    '/bonus-transfert',
  );
  addSubModule(
    passes,
    voiceBundlesModule,
    'Voice_bundle',
    '/voice-bundles/',
    count('TELCO.SERVICES.BUY_VOICE_BUNDLES'),
  );
  addSubModule(
    passes,
    dataBundlesModule,
    'data_bundle',
    '/data-bundles/',
    count('TELCO.SERVICES.BUY_DATA_BUNDLES'),
  );
  addPageRoute(
    passes,
    count('TELCO.SERVICES.BUY_AND_SHARE_AIRTIME'),
    'airtime',
    servicesPage('BUY_AND_SHARE_AIRTIME'),
    '/airtime/',
  );
}
