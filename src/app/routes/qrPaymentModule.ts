import { comingSoon, moduleOf, page } from './rows';

export const qrPaymentModule = moduleOf({
  '': page('/', comingSoon('PAY_WITH_QRCODE')),
  // Before ":segment", which would take its address.
  favourites: page('/favourites-management', comingSoon('FAVORITES')),
  segment: page('/:segment', comingSoon('PAY_WITH_QRCODE')),
});
