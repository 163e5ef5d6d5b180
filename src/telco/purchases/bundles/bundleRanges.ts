import type { ServiceId } from '../../../catalogue/services/builtInServices';
import type { ContentKind, PricedBy } from '../offers/Offer';
import {
  type BundleRequest,
  dataRequest,
  internetPassRequest,
  mixRequest,
  nettoraRequest,
  netvoRequest,
  palvoRequest,
  pemaroRequest,
  roamingRequest,
  travelRequest,
} from './bundleRequests';
import {
  codeByPayer,
  codeByPayerAndReceiver,
  firstCode,
  firstOfFew,
  firstPair,
  type PurchaseCode,
  shortCodeByPayer,
} from './purchaseCode';

/** One of the operator's ranges of bundles: all that tells its page from the others. */
export interface BundleRange {
  /** The key of its name. */
  title: string;
  /** The key of what stands above the last look; its name, when absent. */
  resumeTitle?: string;
  /** The key of what stands above the offers. */
  heading?: string;
  /** As visits are counted. */
  screen?: readonly [name: string, className: string];
  /** By which its offers are found. */
  tags: string;
  /** The offers lie in one list, or in categories, or in countries that lie in zones. */
  layout: 'list' | 'categories' | 'zones';
  /** What its bundles hold, in the order of the columns. */
  contents: readonly ContentKind[];
  pricedBy: PricedBy;
  /** The favourites that hold for whom the customer has bought before. */
  favKey: string;
  /** They go to boxes at home, not to phones. */
  isForBoxes?: boolean;
  /** Its name in requests. */
  paymentKey: string;
  /** Whose settings say which accounts may pay. */
  service: ServiceId;
  /** The only account that may pay, whatever an offer says: "TELCO" or "ZMY". */
  wallet?: string;
  purchaseCode: PurchaseCode;
  request: BundleRequest;
  /** The texts for its refusals lie under this key. */
  refusalKeys: string;
  /** The key of what is said of any other refusal. */
  refusalFallback: string;
  successEvent?: string;
  /** By which statistics know an offer, where that isn't the code that it was bought with. */
  countedCode?: PurchaseCode;
  /** Statistics get the price as it is written, and no sum. */
  countsPriceText?: boolean;
  /** A range that counts refusals is also counted among all purchases. */
  failureEvent?: string;
  /** The key of the receipt's title, which may name the range as {x}. */
  successTitle?: string;
  /** Without one the customer gets a text message in place of a receipt. */
  receiptFileName?: string;
  /** Its page closes after a purchase, whatever the customer has set. */
  closesPage?: boolean;
}

const FOR_EVERY_LINE = {
  pricedBy: 'price',
  purchaseCode: codeByPayerAndReceiver,
  refusalKeys: 'BUY_FORFAIT_AND_DATA.ERROR',
  refusalFallback: 'BUY_FORFAIT_AND_DATA.PASS_RESUME_ERROR_MESSAGE',
} as const;

const PASSES = {
  ...FOR_EVERY_LINE,
  countedCode: firstPair,
  layout: 'zones',
  failureEvent: 'failed_buy_international_pass',
} as const;

const ROAMING = {
  ...PASSES,
  contents: ['voice', 'data', 'sms', 'voiceElsewhere', 'moreData'],
  favKey: 'FAVS.SERVICES.ROAMING',
  paymentKey: 'ROAMING',
  request: roamingRequest,
  refusalFallback: 'BUY_FORFAIT_AND_DATA.ROAMING_RESUME_ERROR_MESSAGE',
} as const;

const DATA_BUNDLES = {
  layout: 'categories',
  contents: ['data'],
  pricedBy: 'price',
  favKey: 'FAVS.SERVICES.DATA',
  purchaseCode: firstCode,
  request: netvoRequest,
  refusalKeys: 'BUY_FORFAIT_AND_DATA',
  refusalFallback: 'BUY_FORFAIT_AND_DATA.DATA_RESUME_ERROR_MESSAGE',
  successTitle: 'BUY_FORFAIT_AND_DATA.BUNDLE_RESUME_SUCCESS_MESSAGE',
  receiptFileName: 'recu_transfert_money.png',
} as const;

const FRIENDS = {
  ...DATA_BUNDLES,
  contents: ['voice', 'data', 'sms'],
  pricedBy: 'amount',
  purchaseCode: shortCodeByPayer,
  countedCode: firstCode,
  request: palvoRequest,
} as const;

export const BUNDLE_RANGES = {
  data: {
    ...FOR_EVERY_LINE,
    title: 'BUY_FORFAIT_AND_DATA.TITLE_DATA',
    screen: ['data', 'DataPage'],
    tags: 'DATA,BY_ZMY',
    layout: 'categories',
    contents: ['data'],
    favKey: 'FAVS.SERVICES.DATA',
    paymentKey: 'DATA',
    service: 'TELCO.SERVICES.PASS.DATA',
    request: dataRequest,
    successEvent: 'buy_data',
    failureEvent: 'failed_buy_data',
    receiptFileName: 'recu_buy_data_receipt.png',
  },
  mix: {
    ...FOR_EVERY_LINE,
    title: 'BUY_FORFAIT_AND_DATA.TITLE_DALVO',
    screen: ['dalvo', 'DalvoPage'],
    tags: 'DALVO,NATIONAL,BY_ZMY',
    layout: 'list',
    contents: ['voice', 'voiceElsewhere', 'data', 'moreData', 'sms'],
    favKey: 'FAVS.SERVICES.MIX',
    paymentKey: 'MIX',
    service: 'TELCO.SERVICES.PASS.MIX',
    request: mixRequest,
    countedCode: firstPair,
    successEvent: 'buy_dalvo',
    failureEvent: 'failed_buy_dalvo',
    receiptFileName: 'recu_buy_bundle.png',
  },
  internetPass: {
    title: 'SERVICES_NAME.TELCO_INT_FORFAIT',
    tags: 'DATA,INT_PASS',
    layout: 'categories',
    contents: ['description'],
    pricedBy: 'amount',
    favKey: 'FAVS.SERVICES.INT_P',
    paymentKey: 'INTF',
    service: 'TELCO.SERVICES.PASS.INTERNATIONAL',
    purchaseCode: codeByPayer,
    request: internetPassRequest,
    refusalKeys: '',
    refusalFallback: 'BUY_FORFAIT_AND_DATA.DATA_RESUME_ERROR_MESSAGE',
    closesPage: true,
  },
  travel: {
    ...PASSES,
    title: 'BUY_FORFAIT_AND_DATA.INTF_TITLE',
    service: 'TELCO.SERVICES.PASS.TRAVEL',
    screen: ['internationPass', 'InternationalPassPage'],
    tags: 'PACKAGES.INTERNATIONAL,ZONES',
    contents: ['voice', 'data', 'sms'],
    favKey: 'FAVS.SERVICES.INT_P',
    paymentKey: 'INT',
    request: travelRequest,
    refusalFallback: 'BUY_FORFAIT_AND_DATA.INTF_RESUME_ERROR_MESSAGE',
    successEvent: 'buy_international_pass',
    receiptFileName: 'recu_buy_intf_receipt.png',
  },
  roamingVoice: {
    ...ROAMING,
    title: 'BUY_FORFAIT_AND_DATA.ROAMING_VOICE_TITLE',
    service: 'TELCO.SERVICES.PASS.ROAMING_VOICE',
    screen: ['RoamingPassVoice', 'RoamingPassVoicePage'],
    tags: 'PACKAGES.ROAMING_VOICE,ZONES',
    successEvent: 'buy_roaming_voice_pass',
    receiptFileName: 'recu_buy_roaming_voice_receipt.png',
  },
  roamingData: {
    ...ROAMING,
    title: 'BUY_FORFAIT_AND_DATA.ROAMING_DATA_TITLE',
    service: 'TELCO.SERVICES.PASS.ROAMING_DATA',
    screen: ['RoamingPassData', 'RoamingPassDataPage'],
    tags: 'PACKAGES.ROAMING_DATA,ZONES',
    successEvent: 'buy_roaming_data_pass',
    receiptFileName: 'recu_buy_roaming_data_receipt.png',
  },
  netvo: {
    ...DATA_BUNDLES,
    title: 'SERVICES_NAME.NETVO',
    screen: ['netvo', 'NetvoPage'],
    tags: 'DATA,NETVOT',
    paymentKey: 'NETVO',
    service: 'TELCO.SERVICES.PASS.NETVO',
    successEvent: 'buy_netvo',
  },
  netvoPlus: {
    ...DATA_BUNDLES,
    title: 'SERVICES_NAME.NETVO_PLUS',
    screen: ['netvoPlus', 'NetvoPlusPage'],
    tags: 'DATA,NETVO_PLUS',
    paymentKey: 'NETVO_PLUS',
    service: 'TELCO.SERVICES.PASS.NETVO_PLUS',
    successEvent: 'buy_netvo_plus',
  },
  dataNight: {
    ...DATA_BUNDLES,
    title: 'SERVICES_NAME.DATA_NIGHT',
    screen: ['nocto', 'NoctoPage'],
    tags: 'DATA,NIGHT_NOCTO',
    paymentKey: 'DATA_NIGHT',
    service: 'TELCO.SERVICES.PASS.DATA_NIGHT',
    successEvent: 'buy_nocto',
  },
  korimuCoin: {
    ...DATA_BUNDLES,
    title: 'SERVICES_NAME.DATA_KCR',
    screen: ['korimuCoin', 'KorimuCoinPage'],
    tags: 'DATA,KRC',
    paymentKey: 'DATA_KRC',
    service: 'TELCO.SERVICES.PASS.DATA_KRC',
    successEvent: 'buy_korimu_coin',
  },
  palvo: {
    ...FRIENDS,
    title: 'SERVICES_NAME.PALVO',
    screen: ['palvo', 'palvoPage'],
    tags: 'DATA,PALVO,',
    paymentKey: 'PALVO',
    service: 'TELCO.SERVICES.PASS.PALVO',
    successEvent: 'buy_palvo',
  },
  palvo1g: {
    ...FRIENDS,
    title: 'SERVICES_NAME.PALVO_1GO',
    screen: ['palvo1g', 'Palvo1gPage'],
    tags: 'DATA,PALVO_1GO,',
    paymentKey: 'PALVO_1GO',
    service: 'TELCO.SERVICES.PASS.PALVO_1GO',
    successEvent: 'buy_palvo_1g',
  },
  pemaro: {
    ...FRIENDS,
    title: 'SERVICES_NAME.PEMARO',
    tags: 'DALVO,NATIONAL,GROUP',
    contents: ['voice', 'data'],
    paymentKey: 'PEMARO',
    service: 'TELCO.SERVICES.PASS.PEMARO',
    request: pemaroRequest,
    successEvent: 'buy_pemaro',
    countsPriceText: true,
  },
  nettora: {
    title: 'SERVICES_NAME.NETTORA',
    tags: 'NETTORA,DATA,',
    layout: 'list',
    contents: ['name', 'data'],
    pricedBy: 'amount',
    favKey: 'FAVS_SERVICE_NETTORA',
    isForBoxes: true,
    paymentKey: 'NETTORA',
    service: 'ZMY.CORVANEPRODUCT.NETTORA.SUBSCRIPTION',
    purchaseCode: firstOfFew,
    request: nettoraRequest,
    refusalKeys: '',
    refusalFallback: 'HOME_INTERNET.DATA_RESUME_ERROR_MESSAGE',
    successTitle: 'BUY_FORFAIT_AND_DATA.BUNDLE_RESUME_SUCCESS_MESSAGE',
    receiptFileName: 'nettora_money.png',
    closesPage: true,
  },
} satisfies Record<string, BundleRange>;

export type BundleRangeName = keyof typeof BUNDLE_RANGES;
