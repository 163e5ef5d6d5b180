import type { ServiceId } from '../services/builtInServices';

/** What a short link means: the address of a page, a service of the catalogue, or a mini-service by its code. */
type LinkTarget = string | { service: ServiceId } | { miniService: string };

const service = (id: ServiceId): LinkTarget => ({ service: id });
const miniService = (code: string): LinkTarget => ({ miniService: code });

/** Services that only links name: in the catalogue they would turn up in the search, and could be closed. */
export const pagesOfLinks: ReadonlyMap<unknown, string> = new Map([
  ['TELCO.SERVICES.SUIVI_CONSO', '/telco/suivi-conso/'],
]);

/** The ends of the links that begin with "/handle/". The operator can send a table in its place. */
export const defaultDeepLinks: Readonly<Record<string, LinkTarget>> = {
  transfert: service('ZMY.SERVICES.TRANSFERT'),
  'last-transaction': service('ZMY.SERVICES.LAST_TRANSACTIONS'),
  'code-secret': service('ALL.ACCOUNT.CHANGE_CODE'),
  'subscription-fo': service('ZMY.CORVANEPRODUCT.FO.SUBSCRIPTION'),
  'suivi-conso': '/telco/suivi-conso/',
  'balance-zmy': service('BOTTOM_NAVBAR.Z_MONEY'),
  'self-som': '/self-som?action=som',
  'creer-compte-zmx': '/self-som?action=som',
  'eligibilite-fo': service('ZMY.CORVANEPRODUCT.FO.CHECKELIGIBILITY'),
  'telco-emergency': service('TELCO.SERVICES.EMERGENCY_CREDIT_DATA'),
  'telco-buy-voice-data': service('TELCO.SERVICES.BUY_CREDIT_BUNDLES'),
  billers: service('ZMY.SERVICES.BILLERS'),
  varuko: miniService('VARUKO'),
  'internet-home': service('TELCO.SERVICES.HOME_INTERNET'),
  quibo: service('ZMY.CORVANEPRODUCT.FO'),
  nimbox: service('ZMY.CORVANEPRODUCT.FO'),
  'dalvo-koura': service('TELCO.SERVICES.PASS.MIX'),
  'pass-internet': service('TELCO.SERVICES.PASS.DATA'),
  'quibo-fibre': service('ZMY.CORVANEPRODUCT.FO'),
  'buy-data': service('TELCO.SERVICES.PASS.DATA'),
  'fo-echeance': service('ZMY.CORVANEPRODUCT.FO.SUIVI_CONSO'),
  solarkit: miniService('CQL_SOLAR_KIT'),
  'music-talent': miniService('MUSIC_TALENT'),
  tomalo: service('ZMY.SERVICES.PAY_WITH_QRCODE'),
  'manage-wifi': miniService('MANAGE_WIFI'),
  'paiement-marchand': service('BOTTOM_NAVBAR.QR_CODE'),
  'debloquer-compte': service('ALL.ACCOUNT.UNBLOCK_ACCOUNT'),
  'digital-services': '/marketplace/digital-services',
};
