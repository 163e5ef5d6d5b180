import { MiniServiceGuard } from '../guards/MiniServiceGuard';
import { SessionGuard } from '../guards/SessionGuard';
import { ShortLinkGuard } from '../guards/ShortLinkGuard';
import { ZmyAccountGuard } from '../guards/ZmyAccountGuard';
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

const miniServicesModule = moduleOf({
  service: page(
    '/:app/:page',
    () => import('../../screens/pages/MiniServicePage').then((it) => it.MiniServicePage),
    [new MiniServiceGuard()],
  ),
});

const selfRegistrationModule = moduleOf({
  '': page('/', withSettings(unblockingPage, { asksDocument: true })),
});

const shortLinksModule = moduleOf({
  link: page('/:deeplink', homePage, [new ShortLinkGuard()]),
});

export const rootModule = moduleOf({
  ...firstPages,
  telco: mount('/telco', telcoModule, [new SessionGuard()]),
  /** The operator's links name it so. */
  loyalty: page('/loyalty', loyaltyPage, [new SessionGuard()]),
  zmy: mount('/zmy', zmyModule, [new SessionGuard(), new ZmyAccountGuard()]),
  settings: mount('/settings', settingsModule, [new SessionGuard()]),
  help: mount('/help', helpModule, [new SessionGuard()]),
  accounts: mount('/account', accountModule, [new SessionGuard()]),
  sponsoring: mount('/sponsoring', sponsoringModule, [new SessionGuard()]),
  uibuilder: mount('/mini-services', miniServicesModule, [new SessionGuard()]),
  shops: mount('/agencies', agenciesModule, [new SessionGuard()]),
  som: mount('/selfsom', selfRegistrationModule, [new SessionGuard()]),
  handle: mount('/handle', shortLinksModule),
  game_center: mount('/games', gamesModule, [new SessionGuard()]),
  notifications: mount('/notifications', notificationsModule, [new SessionGuard()]),
  marketplace: mount('/marketplace', marketplaceModule, [new SessionGuard()]),
  can: mount('/e-sports', eSportsModule, [new SessionGuard()]),
  globalsearch: mount('/search', searchModule, [new SessionGuard()]),
  'corner-tv': mount('/corner-tv', tvCornerModule, [new SessionGuard()]),
});

addLocalRoutes(rootModule);
