import type { PageSpec } from '../../core/navigation/route';
import { favoritesManagementPage } from './qrPaymentModule';
import { comingSoon, moduleOf, mount, page } from './rows';

const faqModule = moduleOf({
  '': page('/', comingSoon('FAQ')),
  topic: page('/:id', comingSoon('FAQ')),
});

export const helpModule = moduleOf({
  chatbot: page('/chatbot/', comingSoon('CHATBOT')),
  'find-us': page('/find-us/', comingSoon('FIND_US')),
  dimelo: page('/dimelo', comingSoon('DIMELO')),
  about: page('/about/', comingSoon('ABOUT')),
  faq: mount('/faq/', faqModule),
  survey: page('/survey/', comingSoon('SURVEY')),
});

const settingsPage: PageSpec['load'] = () =>
  import('../../help/settings/SettingsPage').then((it) => it.SettingsPage);

export const settingsModule = moduleOf({
  '': page('/', settingsPage),
  favorites: page('/favorites', comingSoon('FAVORITES')),
  favoritesOfKind: page('/favorites/:key', favoritesManagementPage),
});

export const agenciesModule = moduleOf({
  '': page('/', () => import('../../help/agencies/OurAgenciesPage').then((it) => it.OurAgenciesPage)),
});

export const notificationsModule = moduleOf({
  '': page('/', () =>
    import('../../help/notifications/NotificationsPage').then((it) => it.NotificationsPage),
  ),
});
