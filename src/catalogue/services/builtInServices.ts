/*
 * Holds the table of services that come with the app and builds the Service objects from it. A row
 * leaves out its id, which is its key in the table, and gives just the end of its translation key;
 * the map adds both, and a weight of 0 where the row has none. The same keys make up ServiceId, so
 * the compiler rejects a misspelt id wherever that type is asked for. A lookup by ServiceId
 * therefore finds a service, while one by a plain string, such as an id from an operator's link
 * table or a code from a history, can come back undefined.
 */
import type { IconName } from '../../widgets/icons/AppIcon';
import type { Service } from './Service';

interface BuiltInService extends Service {
  icon: IconName;
}

/**
 * What a row has to state itself. The id and the translation key are left out because the map
 * derives them, so they can't drift away from the table. The name is independent of the id: the
 * row 'ALL.HELP' has the name FAQ and gets "SERVICES_NAME.FAQ". Two rows may share a name, as both
 * HOME_INTERNET rows do, and withoutNamesakes then keeps whichever comes first in its list.
 */
type Row = Omit<BuiltInService, 'id' | 'translationKey' | 'weight'> & {
  /** The end of its text's key, after "SERVICES_NAME.". */
  name: string;
  /**
   * Optional here, though Service requires it: the map writes weight 0 before it spreads the row,
   * so a row's own value wins. 'TELCO.SERVICES.HOME_INTERNET' keeps its 1, and 'ALL.HELP' gets 0.
   * A positive weight thus puts a service behind those that state none.
   */
  weight?: number;
};

/**
 * Four rows take these words, three of them as this very array and the airtime row as a copy with
 * the top-up words added. A change here reaches the search for all four.
 */
const BUNDLE_TAGS = ['TELCO', 'Data', 'Credit', 'Bundle', 'Forfait', 'Internet'];
/**
 * Belongs to 'TELCO.SERVICES.PASS.VOICE' alone, which adds the top-up words to it.
 */
const VOICE_TAGS = ['internet', 'credit', 'voice', 'voix', 'data', 'forfait', 'bundle', 'buy', 'achat'];
/**
 * The limit isn't passed on between ids that begin alike: 'ZMY.CORVANEPRODUCT.FO' states it for
 * itself, and a new row without accessibleFor is open to everybody.
 */
const MAIN_CLASS = ['CQL'];

/** What people call it who don't know our names. They search in either language, whichever the app speaks. */
const BALANCE_WORDS = ['Solde', 'Balance'];
const BANK_WORDS = ['Banque', 'Bank'];
const TOP_UP_WORDS = ['Recharger', 'Top up'];
const AT_HOME_WORDS = ['Wifi', 'Box', 'Routeur', 'Router'];
/**
 * Shared by changing and forgetting the code, since someone who types "Password" may want either.
 */
const PIN_WORDS = ['Code PIN', 'Mot de passe', 'Password'];

/**
 * The keys are more than names within the code: favourites come from the back end as these ids,
 * and uses are counted under them. Renaming one makes the compiler point at the tables typed with
 * ServiceId, but not at favourites and counts that are already kept. The address doesn't identify
 * a row, as four of them share '/telco/corvane-internet/'. The order of the rows is the order of
 * the map, and serviceInHistory depends on it.
 */
const ROWS = {
  'BOTTOM_NAVBAR.HOME': { name: 'HOME', icon: 'home-1', url: '/home/', root: true },
  'BOTTOM_NAVBAR.Z_MONEY': {
    name: 'Z_MONEY',
    icon: 'univers_zmy',
    url: '/zmy/',
    root: true,
    tags: BALANCE_WORDS,
  },
  'BOTTOM_NAVBAR.CORVANE': {
    name: 'CORVANE',
    icon: 'telco',
    url: '/telco/',
    root: true,
    tags: [...BALANCE_WORDS, 'Consommation', 'Usage'],
  },
  'BOTTOM_NAVBAR.SHOP': {
    name: 'SHOP',
    icon: 'yondo_market-place',
    url: '/marketplace/',
    root: true,
    tags: ['Commande', 'Order', 'Billet', 'Ticket', 'Livraison', 'Delivery'],
    inHistory: ['SHOP', 'TICKETS', 'SVA'],
  },
  'BOTTOM_NAVBAR.QR_CODE': {
    name: 'QR_CODE_UNIVERS',
    icon: 'yondo-qrcode',
    url: '/zmy/qrcode-payment/?autoscan=true',
    tags: ['BOTTOM_NAVBAR.QR_CODE'],
  },

  'ZMY.SERVICES.TRANSFERT': {
    name: 'TRANSFERT_MONEY',
    icon: 'corvane-transfert',
    url: '/zmy/transfert/from-wallet/',
    tags: ['Virement', 'Transfert', 'Transfer'],
    inHistory: ['P2P', 'IRTOUT', 'INTERWALLET'],
  },
  'ZMY.SERVICES.LAST_TRANSACTIONS': {
    name: 'LAST_TRANSACTION',
    icon: 'corvane-transaction',
    url: '/zmy/last-transactions',
    tags: ['Historique', 'Relevé', 'Reçu', 'History', 'Statement', 'Receipt'],
  },
  'ZMY.SERVICES.TARIF': {
    name: 'TARIF',
    icon: 'simulator',
    url: '/zmy/tarifs/',
    tags: ['Tarifs', 'Prix', 'Prices', 'Cost'],
  },
  'ZMY.SERVICES.FINANCIERS': {
    name: 'FINANCIAL_SERVICES',
    icon: 'service-financier',
    url: '/zmy/financial-services/',
    tags: BANK_WORDS,
  },
  'ZMY.SERVICES.FINANCIAL.W2B_B2W': {
    name: 'W2B_B2W',
    icon: 'corvane-bank',
    url: '/zmy/financial-services/bank',
    inHistory: ['W2B', 'B2W'],
  },
  'ZMY.SERVICES.FINANCIAL.SUBSCRIPTION': {
    name: 'FINANCIAL_SUBSCRIPTION',
    icon: 'corvane-subscribe',
    url: '/zmy/financial-services/subscription',
  },
  'ZMY.SERVICES.FINANCIAL.WALLET_TO_BANK': {
    name: 'STANDARD_BANK',
    icon: 'corvane-transfert',
    url: '/zmy/financial-services/wallet-to-bank',
    tags: BANK_WORDS,
  },
  'ZMY.SERVICES.PAY_WITH_QRCODE': {
    name: 'PAY_WITH_QRCODE',
    icon: 'paiement-marchand',
    url: '/zmy/qrcode-payment/?autoscan=true',
    tags: ['Paiement', 'Marchand', 'Payment'],
    inHistory: ['MERCHPAY'],
  },
  'ZMY.SERVICES.CASHOUT': {
    name: 'CASHOUT',
    icon: 'retrait-money',
    url: '/zmy/cashout',
    tags: ['Retrait', 'Espèces', 'Withdrawal', 'Cash out', 'Agent'],
    inHistory: ['CASHOUT'],
  },
  'ZMY.SERVICES.CASHIN': {
    name: 'CASHIN',
    icon: 'depot-money',
    url: '/zmy/cashin/',
    tags: ['Dépôt', 'Espèces', 'Cash in'],
    inHistory: ['CASHIN'],
  },
  'ZMY.SERVICES.ACTIVATE_CARD': { name: 'ACTIVATE_CARD', icon: 'parrainage', url: '/zmy/activate-card/' },
  'ZMY.SERVICES.BILLERS': {
    name: 'BILLERS',
    icon: 'corvane-water-electricity',
    url: '/zmy/bills',
    tags: ['Factures', 'Bills', 'Eaux', 'Electricité', 'Courant', 'Power'],
    inHistory: ['BILLPAY'],
  },
  'ZMY.SERVICES.TRAVEL': {
    name: 'TRAVEL',
    icon: 'forfait-internationaux',
    url: '/zmy/travel/',
    tags: ['ZMY.SIDE.TRAVEL'],
  },
  'ZMY.SERVICES.P2P_REVERSAL': {
    name: 'P2P_REVERSAL',
    icon: 'annualtion-transaction',
    url: '/zmy/p2p-reversal',
    tags: ['Annuler', 'Remboursement', 'Rembourser', 'Réclamation', 'Cancel', 'Refund'],
    inHistory: ['P2P_REVERSAL'],
  },

  'TELCO.SERVICES.BUY_AND_SHARE_AIRTIME': {
    name: 'BUY_AND_SHARE_AIRTIME',
    icon: 'credit-telephonique',
    url: '/telco/buy-voice-data/airtime/',
    tags: [...BUNDLE_TAGS, ...TOP_UP_WORDS],
  },
  'TELCO.SERVICES.BUY_DATA_BUNDLES': {
    name: 'BUY_DATA_BUNDLES',
    icon: 'internet-mobile',
    url: '/telco/buy-voice-data/data-bundles/',
    tags: BUNDLE_TAGS,
  },
  'TELCO.SERVICES.BUY_VOICE_BUNDLES': {
    name: 'BUY_VOICE_BUNDLES',
    icon: 'yondo_botswana-voice-bundle',
    url: '/telco/buy-voice-data/voice-bundles/',
    tags: BUNDLE_TAGS,
  },
  'TELCO.SERVICES.BUY_CREDIT_BUNDLES': {
    name: 'BUY_CREDIT_BUNDLES',
    icon: 'bundles',
    url: '/telco/buy-voice-data/',
    tags: BUNDLE_TAGS,
    inHistory: ['BUNDLE'],
  },
  'TELCO.SERVICES.PASS.TRAVEL': {
    name: 'TRAVEL_PASS',
    icon: 'forfait-internationaux',
    url: '/telco/buy-voice-data/travel-packages',
  },
  'TELCO.SERVICES.PASS.INTERNATIONAL': {
    name: 'TELCO_INT_FORFAIT',
    icon: 'bundles',
    url: '/telco/buy-voice-data/international-packages',
  },
  'TELCO.SERVICES.PASS.ROAMING_DATA': {
    name: 'ROAMING_DATA',
    icon: 'roaming-data',
    url: '/telco/buy-voice-data/roaming-packages/data',
  },
  'TELCO.SERVICES.PASS.ROAMING_VOICE': {
    name: 'ROAMING_VOICE',
    icon: 'roaming-voice',
    url: '/telco/buy-voice-data/roaming-packages/voice',
  },
  'TELCO.SERVICES.PASS.DATA': {
    name: 'DATA',
    icon: 'internet-mobile',
    url: '/telco/buy-voice-data/buy-data',
  },
  'TELCO.SERVICES.PASS.MIX': {
    name: 'MIXTE',
    icon: 'forfait-dalvo',
    url: '/telco/buy-voice-data/pass-mix',
  },
  'TELCO.SERVICES.PASS.VOICE': {
    name: 'TELCO_BUY_VOICE',
    icon: 'credit-telephonique',
    url: '/telco/buy-voice-data/buy-voice?a=telco',
    tags: [...VOICE_TAGS, ...TOP_UP_WORDS],
    inHistory: ['TOPUP'],
  },
  'TELCO.SERVICES.P2P': {
    name: 'TELCO_P2P',
    icon: 'p2p-credit',
    url: '/telco/buy-voice-data/p2p-transfert?type=telco',
    accessibleFor: MAIN_CLASS,
  },
  'TELCO.SERVICES.PASS.PEMARO': {
    name: 'PEMARO',
    icon: 'yondo_botswana-pemaro',
    url: '/telco/buy-voice-data/voice-bundles/pemaro',
  },
  'TELCO.SERVICES.PASS.NETVO': {
    name: 'NETVO',
    icon: 'yondo_botswana-netvo',
    url: '/telco/buy-voice-data/data-bundles/netvo',
  },
  'TELCO.SERVICES.PASS.NETVO_PLUS': {
    name: 'NETVO_PLUS',
    icon: 'yondo_botswana-netvo',
    url: '/telco/buy-voice-data/data-bundles/netvo-plus',
  },
  'TELCO.SERVICES.PASS.PALVO': {
    name: 'PALVO',
    icon: 'yondo_botswana-palvo',
    url: '/telco/buy-voice-data/data-bundles/palvo',
  },
  'TELCO.SERVICES.PASS.PALVO_1GO': {
    name: 'PALVO_1GO',
    icon: 'yondo_botswana-palvo-1g',
    url: '/telco/buy-voice-data/data-bundles/palvo-1gb',
  },
  'TELCO.SERVICES.PASS.DATA_NIGHT': {
    name: 'DATA_NIGHT',
    icon: 'yondo_bostwana-nocto-pass',
    url: '/telco/buy-voice-data/data-bundles/data-night',
  },
  'TELCO.SERVICES.PASS.DATA_KRC': {
    name: 'DATA_KCR',
    icon: 'yondo_botswana-korimu-coin',
    url: '/telco/buy-voice-data/data-bundles/data-krc',
  },
  'TELCO.SERVICES.EMERGENCY_CREDIT_DATA': {
    name: 'EMERGENCY_CREDIT_DATA',
    icon: 'bolanu',
    url: '/telco/emergency',
    tags: ['Ugent', 'Bolanu', 'Urgence', 'Emmergency', 'Emergency', 'Prêt', 'Emprunter', 'Loan', 'Borrow'],
  },
  'TELCO.SERVICES.LOYALTY': {
    name: 'LOYALTY',
    icon: 'fidelite',
    url: '/telco/corvane-loaylty',
    tags: ['TELCO', 'Loyalty', 'Fidelité', 'Points'],
  },

  'TELCO.SERVICES.HOME_INTERNET': {
    name: 'HOME_INTERNET',
    icon: 'internet-maison',
    url: '/telco/corvane-internet/',
    tags: ['Telco', 'Data', 'Maison', 'Internet', ...AT_HOME_WORDS],
    weight: 1,
  },
  'TELCO.SERVICES.FIXE.BILLING_POSTPAID': {
    name: 'FACTURE_POSTPAID',
    icon: 'yondo_new-facture-postpaid',
    url: '/corvane-internet/facture-postpaid',
    accessibleFor: MAIN_CLASS,
    weight: 3,
  },
  'ZMY.CORVANEPRODUCT.HOME_INTERNET': {
    name: 'HOME_INTERNET',
    icon: 'internet-maison',
    url: '/corvane-internet/home/',
    tags: AT_HOME_WORDS,
  },
  'ZMY.CORVANEPRODUCT.FO': {
    name: 'FO',
    icon: 'fibre-optique',
    url: '/telco/corvane-internet/',
    accessibleFor: MAIN_CLASS,
  },
  'ZMY.CORVANEPRODUCT.FO.SUIVI_CONSO': {
    name: 'FO_SUIVI_CONSO',
    icon: 'suivi-conso-1',
    url: '/telco/suivi-conso/fo',
  },
  'ZMY.CORVANEPRODUCT.FO.CHECKELIGIBILITY': {
    name: 'FO_CHECKELIGIBILITY',
    icon: 'eligibilite-fibre',
    url: '/telco/corvane-internet/',
  },
  'ZMY.CORVANEPRODUCT.FO.SUBSCRIPTION': {
    name: 'FO_SUBSCRIPTION',
    icon: 'fibre-logo',
    url: '/telco/corvane-internet/',
  },
  'ZMY.CORVANEPRODUCT.NETTORA_CGU': {
    name: 'NETTORA_CGU',
    icon: 'yondo_vod-info-service',
    url: '/corvane-internet/home/nettora-cgu',
    tags: ['ALL.SELF_SUBSCRIPTION'],
  },
  'ZMY.CORVANEPRODUCT.NETTORA.SUBSCRIPTION': {
    name: 'NETTORA',
    icon: 'yondo-quibo',
    url: '/corvane-internet/home/nettora',
  },
  'ZMY.CORVANEPRODUCT.NETTORA_CONSO': {
    name: 'NETTORA_CONSO',
    icon: 'suivi-conso-1',
    url: '/corvane-internet/home/nettora-conso?s=RESIDENCE',
    tags: ['ALL.NETTORA_CONSO'],
  },

  'ALL.ACCOUNT.CHANGE_CODE': {
    name: 'CHANGE_CODE',
    icon: 'change-pin',
    url: '/account/zmy/change-pin',
    tags: PIN_WORDS,
  },
  'ALL.ACCOUNT.FORGET_CODE': {
    name: 'FORGET_CODE',
    icon: 'change-pin',
    url: '/account/zmy/forgot-pin',
    tags: PIN_WORDS,
  },
  'ALL.ACCOUNT.UNBLOCK_ACCOUNT': {
    name: 'UNBLOCKING_ACCOUNT',
    icon: 'unlock-account',
    url: '/account/zmy/unlock-account',
  },
  'ALL.SELF_IDENTIFICATIONS': {
    name: 'SELF_IDENTIFICATIONS',
    icon: 'self-identification',
    url: '/account/zmy/self?action=identification',
  },
  'ALL.SELF_IDENTIFICATION': {
    name: 'SELF_IDENTIFICATION',
    icon: 'self-identification',
    url: '/self-som?action=identif',
  },
  'ALL.ACCOUNTSETTINGS': {
    name: 'ACCOUNT_ZMY_SETTINGS',
    icon: 'manage-account',
    url: '/account/zmy/',
    tags: ['Débloquer', 'Bloqué', 'Unblock', 'Blocked'],
  },
  'ALL.FIND': { name: 'FIND_US', icon: 'retrouvez-nous', url: '/help/find-us/' },
  'ZMY.ABOUT': { name: 'ABOUT', icon: 'corvane-about', url: '/help/about/' },
  'ALL.AGENCIES': { name: 'AGENCIES', icon: 'agence', url: '/agencies/', tags: ['Agence', 'Store'] },
  DIMELO: {
    name: 'DIMELO',
    icon: 'dimelo',
    url: '/help/dimelo',
    tags: ['Service client', 'Dimelo', 'Parler à un conseiller', 'Call centre', 'Chat'],
  },
  'ALL.SETTINGS.FAVORITES': { name: 'FAVORITES', icon: 'favoris', url: '/settings/favorites' },
  'ALL.SURVEY': {
    name: 'SURVEY',
    icon: 'votre_interresse',
    url: '/help/survey/',
    tags: ['Sondage', 'survey'],
    searchable: false,
    weight: 9,
  },
  'ALL.SETTINGS': {
    name: 'SETTINGS',
    icon: 'setting',
    url: '/settings',
    tags: ['ALL', 'SIDE', 'SETTINGS', 'Langue', 'Language', 'Couleur', 'Colour'],
  },
  'ALL.HELP': { name: 'FAQ', icon: 'faq', url: '/help/faq/', tags: ['Aide', 'Help'] },

  'ALL.SPONSORING': {
    name: 'SPONSORING',
    icon: 'parainage',
    url: '/sponsoring/',
    tags: ['Parrainage', 'Inviter', 'Invite', 'Refer'],
    inHistory: ['SPONSORING'],
  },
  'GAMES.WHEEL_OF_FORTUNE': {
    name: 'WHEEL_OF_FORTUNE',
    icon: 'roue-de-la-fortune',
    url: '/games/wheel-of-fortune',
    tags: ['Game', 'Jeux'],
  },
  'ZMY.SERVICES.ESPORT': {
    name: 'ESPORT',
    icon: 'esport',
    url: '/e-sports',
    tags: ['ESPORT', 'STREAMING'],
    searchable: false,
  },
  'ALL.CORNER_TV': {
    name: 'CORNER_TV',
    icon: 'yondo_abonnement-tv',
    url: '/corner-tv',
    tags: ['CORNER_TV', 'STREAMING', 'Télévision'],
    searchable: false,
  },
} satisfies Record<string, Row>;

/**
 * Stays a union of the exact ids because ROWS is checked with satisfies. Annotated as
 * Record<string, Row> instead, its keys would widen to string and any text would pass for an id.
 */
export type ServiceId = keyof typeof ROWS;

/** Every service that comes with the app, by its id. */
export const builtInServices: ReadonlyMap<string, BuiltInService> = new Map(
  Object.entries<Row>(ROWS).map(([id, { name, ...row }]) => [
    id,
    { id, translationKey: `SERVICES_NAME.${name}`, weight: 0, ...row },
  ]),
);

/**
 * The assertion holds because ServiceId and the map come from the same ROWS. It covers only ids
 * the compiler has checked: text from outside that is cast to ServiceId could yield undefined here
 * without an error, so such ids go through builtInServices.get and a check, as in handleDeeplink.
 * The answer is the map's own object and not a copy, so two calls with the same id give results
 * that are equal by ===, and a change to one would show everywhere.
 */
export function serviceOf(id: ServiceId): Service {
  return builtInServices.get(id)!;
}

/**
 * Keeps the order of its arguments, and an id given twice appears twice; without arguments the
 * list is empty.
 */
export function servicesOf(...ids: readonly ServiceId[]): readonly Service[] {
  // Since map also passes the position and the array, serviceOf can be handed over like this only
  // while it takes a single parameter.
  return ids.map(serviceOf);
}

/** The service that took a payment, by the code that histories have for it. */
export function serviceInHistory(code: string): BuiltInService | undefined {
  // Compares whole codes with regard to case, since includes runs on an array here: "P2P" finds
  // 'ZMY.SERVICES.TRANSFERT' and not the row whose code is "P2P_REVERSAL". Rows without inHistory
  // are passed over. Several codes may lead to one service, as "W2B" and "B2W" do, but if two rows
  // listed the same code, the one that stands first in ROWS would win. A code that no row lists
  // gives undefined.
  return [...builtInServices.values()].find(({ inHistory }) => inHistory?.includes(code));
}
