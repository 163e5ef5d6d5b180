/*
 * Lays out the marketplace's addresses as one table, in which a row joins a key, a path pattern
 * and a way to load a page. Nothing is fetched while the table is built: the loaders are functions
 * around `import()`, called when a page is needed. Loaders that several rows share stand above the
 * table as constants. The rows carry no guards, so what protects these pages is the list given
 * where the table is mounted, in `rootModule`.
 */
import type { PageSpec } from '../../core/navigation/route';
import { moduleOf, page, withSettings } from './rows';

/**
 * Four rows lead here: the start address, `/detailed-category`, `/physical` and `/webview-open`. A
 * change of this loader moves all four.
 */
const shopPage: PageSpec['load'] = () =>
  import('../../marketplace/catalogue/home/MarketplaceHomePage').then((it) => it.MarketplaceHomePage);

/**
 * Returns a whole `PageSpec` instead of a bare loader, because the page needs `name` to know which
 * text to show. `page()` takes such an object as it is and wraps functions alone.
 */
const textPage = (name: 'CGUV' | 'ILM'): PageSpec =>
  withSettings(
    () => import('../../marketplace/catalogue/menu/ConfigTextPage').then((it) => it.ConfigTextPage),
    { name },
  );

/**
 * Opened with and without an id: `/detailed-shop/12` brings the id 12, `/detailed-shop` brings
 * none, so the page has to cope with both.
 */
const shelfPage: PageSpec['load'] = () =>
  import('../../marketplace/catalogue/lists/SubCategoryProductsPage').then(
    (it) => it.SubCategoryProductsPage,
  );

/**
 * Key and path are independent: `seeAllProduct` is found by its key but has the address
 * `/see-all`. The spelling of a path, as in `/adress-delivery`, is part of the address, and
 * `ALWAYS_OPEN` in the test repeats it, so both change together.
 */
export const marketplaceModule = moduleOf({
  '': page('/', shopPage),
  'digital-services': page('/digital-services', () =>
    import('../../marketplace/catalogue/digital/DigitalContentServicesPage').then(
      (it) => it.DigitalContentServicesPage,
    ),
  ),
  'adress-delivery': page('/adress-delivery', () =>
    import('../../marketplace/orders/books/DeliveryAdressesPage').then((it) => it.DeliveryAdressesPage),
  ),
  'number-delivery': page('/number-delivery', () =>
    import('../../marketplace/orders/books/DeliveryNumbersPage').then((it) => it.DeliveryNumbersPage),
  ),
  'my-order': page('/my-order', () =>
    import('../../marketplace/orders/history/ManageMarketPlaceOrderListPage').then(
      (it) => it.ManageMarketPlaceOrderListPage,
    ),
  ),
  'shop-cgu': page('/shop-cgu', textPage('CGUV')),
  'shop-legal': page('/shop-legal', textPage('ILM')),
  'my-tickets': page('/my-tickets', () =>
    import('../../marketplace/orders/tickets/AllMyTicketsListPage').then((it) => it.AllMyTicketsListPage),
  ),
  detailedCategory: page('/detailed-category', shopPage),
  detailedSva: page('/detailed-sva/:id', () =>
    import('../../marketplace/catalogue/digital/DigitalServiceDetailPage').then(
      (it) => it.DigitalServiceDetailPage,
    ),
  ),
  seeAllProduct: page('/see-all', () =>
    import('../../marketplace/catalogue/lists/CategoryProductsPage').then((it) => it.CategoryProductsPage),
  ),
  detailed: page('/detailed-shop', shelfPage),
  detailedById: page('/detailed-shop/:id', shelfPage),
  favoriteProduct: page('/favorite-product', () =>
    import('../../marketplace/catalogue/favorites/DigitalFavoritesPage').then(
      (it) => it.DigitalFavoritesPage,
    ),
  ),
  physical: page('/physical', shopPage),
  'detailed-physical': page('/detailed-physical-shop/:id', () =>
    import('../../marketplace/catalogue/detail/PhysicalShopDetailPage').then(
      (it) => it.PhysicalShopDetailPage,
    ),
  ),
  'detailed-ticket': page('/detailed-ticket/:id', () =>
    import('../../marketplace/catalogue/events/TicketDetailPage').then((it) => it.TicketDetailPage),
  ),
  recovery: page('/recovery', () =>
    import('../../marketplace/orders/checkout/CheckoutPage').then((it) => it.CheckoutPage),
  ),
  cart: page('/cart', () =>
    import('../../marketplace/catalogue/cart/ShowPhysicalProductCartPage').then(
      (it) => it.ShowPhysicalProductCartPage,
    ),
  ),
  'global-search': page('/global-search', () =>
    import('../../marketplace/catalogue/lists/ProductSearchPage').then((it) => it.ProductSearchPage),
  ),
  'qrcode-validation': page('/qrcode-validation', () =>
    import('../../marketplace/orders/validation/TicketValidationPage').then((it) => it.TicketValidationPage),
  ),
  'webview-open': page('/webview-open', shopPage),
  'delivery-itinerary': page('/delivery-itinerary', () =>
    import('../../marketplace/orders/itinerary/DeliveryItineraryPage').then((it) => it.DeliveryItineraryPage),
  ),
});
