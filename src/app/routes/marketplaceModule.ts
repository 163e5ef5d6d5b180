import { comingSoon, moduleOf, page } from './rows';

const shopPage = comingSoon('SHOP');

export const marketplaceModule = moduleOf({
  '': page('/', shopPage),
  'digital-services': page('/digital-services', shopPage),
  'adress-delivery': page('/adress-delivery', shopPage),
  'number-delivery': page('/number-delivery', shopPage),
  'my-order': page('/my-order', shopPage),
  'shop-cgu': page('/shop-cgu', shopPage),
  'shop-legal': page('/shop-legal', shopPage),
  'my-tickets': page('/my-tickets', shopPage),
  detailedCategory: page('/detailed-category', shopPage),
  detailedSva: page('/detailed-sva/:id', shopPage),
  seeAllProduct: page('/see-all', shopPage),
  detailed: page('/detailed-shop', shopPage),
  detailedById: page('/detailed-shop/:id', shopPage),
  favoriteProduct: page('/favorite-product', shopPage),
  physical: page('/physical', shopPage),
  'detailed-physical': page('/detailed-physical-shop/:id', shopPage),
  'detailed-ticket': page('/detailed-ticket/:id', shopPage),
  recovery: page('/recovery', shopPage),
  cart: page('/cart', () =>
    import('../../marketplace/catalogue/cart/ShowPhysicalProductCartPage').then(
      (it) => it.ShowPhysicalProductCartPage,
    ),
  ),
  'global-search': page('/global-search', shopPage),
  'qrcode-validation': page('/qrcode-validation', shopPage),
  'webview-open': page('/webview-open', shopPage),
  'delivery-itinerary': page('/delivery-itinerary', shopPage),
});
