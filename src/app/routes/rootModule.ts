/*
 * Joins the tables of all areas into the one tree in which addresses are looked up. A mount adds
 * its path in front of the rows below it and brings guards for the area, mostly `forCustomers`, to
 * which some areas add their own. Small tables that no other module needs are built here first,
 * because `rootModule` reads them at once.
 */
import { forCustomers } from '../guards/forCustomers';
import { ShopMenuGuard } from '../guards/ShopMenuGuard';
import { ShortLinkGuard } from '../guards/ShortLinkGuard';
import { isMoneyNeededAt, ZmyAccountGuard } from '../guards/ZmyAccountGuard';
import { accountModule, settingsModule, unblockingPage } from './accountModule';
import { addLocalRoutes } from './addLocalRoutes';
import { gamesModule, searchModule, sponsoringModule } from './engagementModules';
import { firstPages } from './firstPages';
import { agenciesModule, helpModule } from './helpModules';
import { homePage } from './homeModule';
import { marketplaceModule } from './marketplaceModule';
import { eSportsModule, tvCornerModule } from './mediaModules';
import { notificationsModule } from './notificationsModule';
import { moduleOf, mount, page, withSettings } from './rows';
import { loyaltyPage, telcoModule } from './telcoModule';
import { zmyModule } from './zmyModule';

/**
 * One page serves all mini-services: `/mini-services/abc/start` gives it `app` = abc and `page` =
 * start.
 */
const miniServicesModule = moduleOf({
  service: page('/:app/:page', () =>
    import('../../screens/pages/MiniServicePage').then((it) => it.MiniServicePage),
  ),
});

/**
 * Reuses the unblocking page of the account area; `asksDocument` is what makes this use of it
 * different.
 */
const selfRegistrationModule = moduleOf({
  '': page('/', withSettings(unblockingPage, { asksDocument: true })),
});

/**
 * Mounted without `forCustomers`, so the `ShortLinkGuard` on this row is the one guard that a
 * short link meets here.
 */
const shortLinksModule = moduleOf({
  link: page('/:deeplink', homePage, [new ShortLinkGuard()]),
});

/**
 * The first pages are spread in at the top: a later row with the same key would replace theirs.
 */
export const rootModule = moduleOf({
  ...firstPages,
  telco: mount('/telco', telcoModule, forCustomers),
  /** The operator's links name it so. */
  loyalty: page('/loyalty', loyaltyPage, forCustomers),
  zmy: mount('/zmy', zmyModule, [...forCustomers, new ZmyAccountGuard()]),
  settings: mount('/settings', settingsModule, forCustomers),
  help: mount('/help', helpModule, forCustomers),
  accounts: mount('/account', accountModule, forCustomers),
  sponsoring: mount('/sponsoring', sponsoringModule, forCustomers),
  uibuilder: mount('/mini-services', miniServicesModule, [
    ...forCustomers,
    new ZmyAccountGuard(isMoneyNeededAt),
  ]),
  shops: mount('/agencies', agenciesModule, forCustomers),
  som: mount('/selfsom', selfRegistrationModule, [...forCustomers, new ZmyAccountGuard()]),
  handle: mount('/handle', shortLinksModule),
  game_center: mount('/games', gamesModule, forCustomers),
  notifications: mount('/notifications', notificationsModule, forCustomers),
  marketplace: mount('/marketplace', marketplaceModule, [...forCustomers, new ShopMenuGuard()]),
  can: mount('/e-sports', eSportsModule, forCustomers),
  globalsearch: mount('/search', searchModule, forCustomers),
  'corner-tv': mount('/corner-tv', tvCornerModule, forCustomers),
});

// Runs while this module is evaluated, so whoever imports `rootModule` gets it after this step.
addLocalRoutes(rootModule);
