import type { ServiceId } from './builtInServices';

/** Where the page of a service lies as well, and the pages that are its next steps: they are closed together. */
export const FURTHER_PAGES: Partial<Record<string, readonly string[]>> = {
  'BOTTOM_NAVBAR.SHOP': [
    '/marketplace/detailed-category',
    '/marketplace/physical',
    '/marketplace/webview-open',
    '/marketplace/detailed-shop',
    '/marketplace/detailed-shop/:id',
    '/marketplace/see-all',
    '/marketplace/global-search',
    '/marketplace/favorite-product',
    '/marketplace/detailed-sva/:id',
    '/marketplace/detailed-ticket/:id',
    '/marketplace/detailed-physical-shop/:id',
    '/marketplace/cart',
    '/marketplace/recovery',
  ],
  'BOTTOM_NAVBAR.QR_CODE': ['/zmy/qrcode-payment/:segment'],
  'ZMY.SERVICES.PAY_WITH_QRCODE': ['/zmy/qrcode-payment/:segment'],
  'TELCO.SERVICES.P2P': ['/telco/buy-voice-data/bonus-transfert'],
  'TELCO.SERVICES.PASS.DATA_KRC': ['/telco/buy-voice-data/data-bundles/data-kcr'],
  'TELCO.SERVICES.LOYALTY': ['/loyalty'],
  'ALL.ACCOUNT.UNBLOCK_ACCOUNT': ['/selfsom'],
  'ALL.SETTINGS.FAVORITES': ['/settings/favorites/:key'],
  'ALL.HELP': ['/help/faq/:id'],
  'ALL.SPONSORING': ['/sponsoring/details', '/sponsoring/invite', '/sponsoring/reactivate'],
  'GAMES.WHEEL_OF_FORTUNE': ['/games/wheel-of-fortune/:token', '/games/wof/:token'],
  'ZMY.SERVICES.ESPORT': [
    '/e-sports/streaming',
    '/e-sports/streaming/:offer',
    '/e-sports/channel/:channelId',
  ],
  'ALL.CORNER_TV': ['/corner-tv/detail/:id', '/corner-tv/see-all-program/:id/:bucket'],
} satisfies Partial<Record<ServiceId, readonly string[]>>;

/** They only lead to the page of another service, which alone says whether that is open. */
export const ENTRANCES: readonly string[] = [
  'ZMY.CORVANEPRODUCT.FO',
  'ZMY.CORVANEPRODUCT.FO.CHECKELIGIBILITY',
  'ZMY.CORVANEPRODUCT.FO.SUBSCRIPTION',
] satisfies ServiceId[];
