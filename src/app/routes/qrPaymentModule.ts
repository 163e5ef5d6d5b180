/*
 * Opens one payment page both at the bare address and with a segment behind it, and keeps the
 * favourites at a fixed address between them.
 */
import type { PageSpec } from '../../core/navigation/route';
import { favoritesPage } from './helpModules';
import { moduleOf, page } from './rows';

const qrPaymentPage: PageSpec['load'] = () =>
  import('../../wallet/payments/QrPaymentPage').then((it) => it.QrPaymentPage);

export const qrPaymentModule = moduleOf({
  '': page('/', qrPaymentPage),
  // Before ":segment", which would take its address.
  favourites: page('/favourites-management', favoritesPage),
  segment: page('/:segment', qrPaymentPage),
});
