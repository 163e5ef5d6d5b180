import { needsSession } from '../guards/needsSession';
import { needsZmyAccount } from '../guards/needsZmyAccount';
import { accountModule } from './accountModule';
import { addLocalRoutes } from './addLocalRoutes';
import { authModule } from './authModule';
import { gamesModule, searchModule, sponsoringModule } from './engagementModules';
import { agenciesModule, helpModule, notificationsModule, settingsModule } from './helpModules';
import { homeModule } from './homeModule';
import { marketplaceModule } from './marketplaceModule';
import { eSportsModule, tvCornerModule } from './mediaModules';
import { comingSoon, moduleOf, mount, page } from './rows';
import { telcoModule } from './telcoModule';
import { zmyModule } from './zmyModule';

const miniServicesModule = moduleOf({
  service: page('/:app/:page', comingSoon('MINI_SERVICE')),
});

const selfRegistrationModule = moduleOf({
  '': page('/', comingSoon('UNBLOCKING_ACCOUNT')),
});

export const rootModule = moduleOf({
  home: mount('/home', homeModule, [needsSession]),
  telco: mount('/telco', telcoModule, [needsSession]),
  auth: mount('/', authModule),
  zmy: mount('/zmy', zmyModule, [needsSession, needsZmyAccount]),
  settings: mount('/settings', settingsModule, [needsSession]),
  help: mount('/help', helpModule, [needsSession]),
  accounts: mount('/account', accountModule, [needsSession]),
  sponsoring: mount('/sponsoring', sponsoringModule, [needsSession]),
  uibuilder: mount('/mini-services', miniServicesModule, [needsSession]),
  shops: mount('/agencies', agenciesModule, [needsSession]),
  som: mount('/selfsom', selfRegistrationModule, [needsSession]),
  handle: mount('/handle', homeModule, [needsSession]),
  game_center: mount('/games', gamesModule, [needsSession]),
  notifications: mount('/notifications', notificationsModule, [needsSession]),
  marketplace: mount('/marketplace', marketplaceModule, [needsSession]),
  can: mount('/e-sports', eSportsModule, [needsSession]),
  globalsearch: mount('/search', searchModule, [needsSession]),
  'corner-tv': mount('/corner-tv', tvCornerModule, [needsSession]),
});

addLocalRoutes(rootModule);
