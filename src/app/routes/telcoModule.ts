/*
 * Builds the table for the phone line out of smaller ones, from the inside out: the chart is
 * mounted in the consumption table, and that in `telcoModule`. Guards sit at different levels, on
 * the mount for consumption and on the row itself for the emergency page. Two loaders are exported
 * because other tables open the same pages.
 */
import type { PageSpec } from '../../core/navigation/route';
import { ServiceKeyGuard } from '../guards/ServiceKeyGuard';
import { passesModule } from './passesModule';
import { servicesPage } from './purchasePages';
import { moduleOf, mount, page } from './rows';

const emergencyModule = moduleOf({
  emergency: page(
    '/',
    () => import('../../telco/purchases/emergency/EmergencyPage').then((it) => it.EmergencyPage),
    [new ServiceKeyGuard('TELCO.SERVICES.EMERGENCY')],
  ),
});

/** Also opened by the services for the internet at home. */
export const consumptionPage: PageSpec['load'] = () =>
  import('../../telco/consumption/ConsumptionHomePage').then((it) => it.ConsumptionHomePage);

/**
 * With the paths of its mounts, its single row has the address
 * `/telco/suivi-conso/detailed-with-chart`.
 */
const consumptionChartModule = moduleOf({
  '': page('/', () =>
    import('../../telco/consumption/applications/AppConsumptionPage').then((it) => it.AppConsumptionPage),
  ),
});

const consumptionModule = moduleOf({
  '': page('/', consumptionPage),
  fo: page('/fo', () =>
    import('../../telco/consumption/residence/FibreInfoPage').then((it) => it.FibreInfoPage),
  ),
  detailed: mount('/detailed-with-chart', consumptionChartModule),
});

/**
 * Needs no page of its own: the shared services page shows the group that is named here.
 */
const corvaneInternetModule = moduleOf({
  '': page('/', servicesPage('LAND_LINE_AND_HOME_INTERNET')),
});

/**
 * Has two addresses, `/telco/corvane-loaylty` here and `/loyalty` in `rootModule`.
 */
export const loyaltyPage: PageSpec['load'] = () =>
  import('../../engagement/loyalty/LoyaltyPage').then((it) => it.LoyaltyPage);

export const telcoModule = moduleOf({
  '': page('/', () => import('../../home/line/TelcoHomePage').then((it) => it.TelcoHomePage)),
  voice_bundles: mount('/buy-voice-data', passesModule),
  conso: mount('/suivi-conso', consumptionModule, [new ServiceKeyGuard('TELCO.SERVICES.SUIVI_CONSO')]),
  emergency: mount('/emergency', emergencyModule),
  corvane_loyalty: page('/corvane-loaylty', loyaltyPage),
  'corvane-internet': mount('/corvane-internet', corvaneInternetModule),
});
