import type { PageSpec } from '../../core/navigation/route';
import { moduleOf, page } from './rows';

const qrPaymentPage: PageSpec['load'] = () =>
  import('../../wallet/payments/QrPaymentPage').then((it) => it.QrPaymentPage);

export const favoritesManagementPage: PageSpec['load'] = () =>
  import('../../wallet/payments/favorites/FavoritesManagementPage').then((it) => it.FavoritesManagementPage);

export const qrPaymentModule = moduleOf({
  '': page('/', qrPaymentPage),
  // Before ":segment", which would take its address.
  favourites: page('/favourites-management', favoritesManagementPage),
  segment: page('/:segment', qrPaymentPage),
});
