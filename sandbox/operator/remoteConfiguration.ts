import { RESOURCES } from '../world/Allowances';
import { BONUSES } from '../world/Ledger';
import { MAPS_KEY } from './appSettings';

const LOAN_TERMS = {
  fr: `<p>L’avance et ses frais sont repris sur votre <a href="/telco/buy-voice-data/buy-voice">prochaine recharge</a>.</p><ul><li>Une seule avance à la fois.</li><li>Une question ? <a href="tel:100">Appelez le 100</a>.</li></ul>`,
  en: `<p>The advance and its fee are taken from your <a href="/telco/buy-voice-data/buy-voice">next top-up</a>.</p><ul><li>One advance at a time.</li><li>Any questions? <a href="tel:100">Call 100</a>.</li></ul>`,
};

const LANDLINE = '^((\\+|00)?267)?[2-6][0-9]{6}$';

/** The operator's tunable values, where they differ from what the app takes for granted. Texts are in both languages. */
export const REMOTE_CONFIGURATION: Readonly<Record<string, unknown>> = {
  CLASSIFY: 'CQL',
  MSISDN_LENGTH: 8,
  MSISDN_MASK: '00 00 00 00',
  LOCAL_MSISDN_REGEXP: '^((0|[+])?267)?([7]([0-9]){7})$',
  MSISDN_REGEX_MOBILE: '^7[0-9]{7}$',
  FIXE_MSISDN_REGEX: LANDLINE,
  MSISDN_REGEX_FIXE: LANDLINE,
  BOX_REGEX: LANDLINE,
  BOX_MSISDN_REGEXP: LANDLINE,
  QR_CARD_TIMER: 12,
  MONEY_P2P_MIN_AUTHORIZED_AMOUNT: 1,
  MONEY_P2P_MAX_AUTHORIZED_AMOUNT: 10_000,
  MONEY_P2P_TNO_MIN_AUTHORIZED_AMOUNT: 10,
  MONEY_P2P_TNO_MAX_AUTHORIZED_AMOUNT: 5000,
  NO_CORVANE_REGEXP: '^7[2-9][0-9]{6}$',
  PATTERN: '^((0+|\\+)267)?7[0-9]{7}$',
  DISPLAY_BENEFICIARY_NAME_P2P_TRANSFERT: true,
  DISPLAY_ZMY_P2P_REASON: false,
  IRT_REASONS: [
    { value: 'FAMILY', label: 'Allowance' },
    { value: 'GOODS', label: 'Goods and Services' },
    { value: 'RENT', label: 'Rental' },
    { value: 'GIFT', label: 'Gift' },
  ],
  SOURCE_OF_FUNDS: [],
  PURPOSE_OF_FUNDS: [],
  GMAP_API_KEY: MAPS_KEY,
  AGENT_CASHOUT_AVAILABILITY: true,
  GET_PENDING_TRANSACTIONS: true,
  ENABLE_PAYMENT_RECURRENT: true,
  FREQUENCE_P2P_TRANSFERT_RECURRENT: [
    { key: 'DAILY', value: '1', label: { fr: 'Chaque jour', en: 'Every day' } },
    { key: 'WEEKLY', value: '7', label: { fr: 'Chaque semaine', en: 'Every week' } },
    { key: 'MONTHLY', value: '30', label: { fr: 'Chaque mois', en: 'Every month' } },
  ],
  ZMY_SUGGESTIONS_AMOUNT: [20, 50, 100, 200, 500, 1000],
  ZMY_TNO_SUGGESTIONS_AMOUNT: [20, 50, 100, 200, 500, 1000],
  TELCO_SUGGESTIONS_AMOUNT: [5, 10, 20, 50, 100, 200],
  TELCO_P2P_SUGGESTIONS_AMOUNT: [5, 10, 20, 50, 100, 200],
  MERCHANT_CODE_MASK: '00 00 00 00',
  ENABLE_MARKETPLACE_TICKET_VALIDATION: true,
  CASHOUT_AGENT_CODE_MASK: '00 00 00 00',
  B2W_CONFIGS: 'withcharge:false',
  DISPLAY_LOYALTY_BALANCE: true,
  YONDOCB_ENABLED: true,
  HIDE_WURU_CARD: true,
  TYPE_TRANSACTION_ZMY: [
    { code: 'P2P', label: { fr: 'Transfert d’argent', en: 'Money transfer' } },
    { code: 'CASHOUT', label: { fr: 'Retrait', en: 'Withdrawal' } },
    { code: 'MERCHPAY', label: { fr: 'Paiement à un commerçant', en: 'Merchant payment' } },
  ],
  APP_SERVICES_CONFIG_2: {
    'ALL.SURVEY': {
      state: 'closed',
      alert: { fr: 'Le prochain sondage commence en mars.', en: 'The next survey starts in March.' },
      weight: 9,
    },
    'BOTTOM_NAVBAR.QR_CODE': { state: 'open', allowWallets: 'ZMY' },
    SCHOOL_FEES: { state: 'open', allowWallets: 'ZMY', weight: 40 },
    'ZMY.SERVICES.BILLERS': { state: 'open', allowWallets: 'ZMY' },
    'ZMY.SERVICES.CASHOUT': { state: 'open', allowWallets: 'ZMY', weight: 0 },
    'ZMY.SERVICES.TRANSFERT': { state: 'open', forbidenVersions: '1.0.0-*', weight: 0 },
    'ZMY.SERVICES.MOBILE_P2P_MONEY': { state: 'open' },
    'ZMY.SERVICES.INTER_WALLET_P2P_MONEY': { state: 'open' },
  },
  SELF_MRZ_ID_TYPES: '1,2',
  SELF_DOCUMENTS_TYPE: [
    { code: 'NINA', label: { fr: 'Carte NINA', en: 'NINA card' }, regex: '^\\d{14}[A-Z]$', withNina: true },
    {
      code: 'CNI',
      label: { fr: 'Carte d’identité', en: 'Identity card' },
      maxPiece: 2,
      ninaRegex: '^\\d{14}[A-Z]$',
      withNina: true,
    },
    { code: 'PERMIS', label: { fr: 'Permis de conduire', en: 'Driving licence' } },
  ],
  SELF_CGU: {
    fr: `<p>Votre compte Corvane Money est à vous seul.</p><ul><li>Ne donnez votre code secret à personne, pas même à Corvane.</li><li>Vos informations doivent être exactes : elles seront comparées à votre pièce d’identité.</li><li>Corvane garde vos photos et votre signature en lieu sûr, et ne les montre qu’aux autorités qui y ont droit.</li><li>Vous pouvez fermer votre compte à tout moment dans une agence.</li></ul>`,
    en: `<p>Your Corvane Money account is yours alone.</p><ul><li>Give your PIN to nobody, not even to Corvane.</li><li>Your details must be correct: they will be compared with your identity document.</li><li>Corvane keeps your photos and your signature safe, and shows them only to authorities that have a right to see them.</li><li>You can close your account at any time in a Corvane store.</li></ul>`,
  },
  APP_CGU: {
    fr: '<h3>Votre compte</h3><p>Yondo est fait pour les clients de Corvane au Botswana. Vous êtes responsable de ce qui se fait avec votre code secret : gardez-le pour vous.</p><h3>Nos services</h3><p>Les prix et les frais sont ceux que vous voyez avant chaque paiement.</p>',
    en: '<h3>Your account</h3><p>Yondo is made for Corvane’s customers in Botswana. You are responsible for whatever is done with your PIN: keep it to yourself.</p><h3>Our services</h3><p>Prices and fees are those that you see before each payment.</p>',
  },
  APP_LI: {
    fr: '<p>Corvane, Plot 50360, Gaborone, Botswana. <a href="tel:100">Téléphone 100</a>.</p>',
    en: '<p>Corvane, Plot 50360, Gaborone, Botswana. <a href="tel:100">Phone 100</a>.</p>',
  },
  APP_PP: {
    fr: '<p>Nous gardons ce qu’il faut pour vos paiements et votre ligne, et rien de plus. Votre position et vos contacts restent sur votre téléphone.</p>',
    en: '<p>We keep what your payments and your line need, and nothing more. Your location and your contacts stay on your phone.</p>',
  },
  FAVORITES_KEYS_LIST: 'FAVS.SERVICE.ZMY_TRANSFERT; FAVS.SERVICE.MERCHANTS; FAVS.SERVICE.CASHOUT; QR_CODES',
  TELCO_MAIN_VOICE_CODE: RESOURCES.calls.code,
  TELCO_MAIN_SMS_CODE: RESOURCES.messages.code,
  TELCO_ACCOUNTS_CODE_TAGS_MAP: {
    PRINCIPAL: '0',
    DATA: '14,21,24',
    VOICE: '9,351',
    SMS: '17',
    BONUS: BONUSES.map(({ code }) => code).join(','),
  },
  TELCO_ACCOUNTS_NAME_MAP: Object.fromEntries(
    [...Object.values(RESOURCES), ...BONUSES].map(({ name, title }) => [name, title]),
  ),
  TELCO_ACCOUNTS_TYPE_MAP: { PREPAID: { fr: 'Ligne prépayée', en: 'Prepaid line' } },
  SELUNA_STATE: 'enabled',
  DATE_FORMAT: 'dd/MM/yyyy HH:mm',
  BASIC_RESIDENTIAL_SEARCH: false,
  NETTORA_CGU: {
    fr: '<p>Votre box Nettora reste à l’adresse où elle a été installée.</p><ul><li>Un forfait commence dès son achat et dure 30 jours.</li><li>Ce qui reste s’ajoute au forfait suivant, si vous l’achetez à temps.</li><li>Une question ? <a href="tel:100">Appelez le 100</a>.</li></ul>',
    en: '<p>Your Nettora router stays at the address where it was installed.</p><ul><li>A bundle starts when you buy it and lasts 30 days.</li><li>What is left is added to the next bundle, if you buy it in time.</li><li>Any questions? <a href="tel:100">Call 100</a>.</li></ul>',
  },
  EMERGENCY_CONDITIONS: LOAN_TERMS,
  EMERGENCY_CONDITIONS_VOICE: LOAN_TERMS,
  EMERGENCY_CONDITIONS_DATA: LOAN_TERMS,
  SPONSORING_BALANCE_MANAGEMENT: true,
  SPONSORSHIP_BOUNDS: 'sponsoring:5;reactivation:3',
  SPONSORING_TAB_LIST: [
    { key: 'SPONSORSHIP.SEGMENT_SPONSORING', label: 'Parrainage', value: 'SPONSORING' },
    { key: 'SPONSORSHIP.SEGMENT_REACTIVATION', label: 'Réactivation', value: 'REACTIVATION' },
  ],
  WEEKEND_WIN_CGU_FR:
    '<p>Chaque recharge de 20 P ou plus, du vendredi au dimanche, vous donne un code.</p><ul><li>Un code fait tourner la roue <b>une fois</b>.</li><li>Votre gain arrive tout de suite sur votre ligne.</li><li>Une question ? <a href="tel:100">Appelez le 100</a>.</li></ul>',
  WEEKEND_WIN_CGU_EN:
    '<p>Each top-up of P20 or more, from Friday to Sunday, gives you a code.</p><ul><li>A code turns the wheel <b>once</b>.</li><li>Your prize arrives on your line straight away.</li><li>Any questions? <a href="tel:100">Call 100</a>.</li></ul>',
  P2P_REVERSAL_CGU: {
    fr: '<p>Un transfert peut être annulé pendant <b>48 heures</b>, tant que la personne n’a pas utilisé l’argent.</p>',
    en: '<p>A transfer can be taken back for <b>48 hours</b>, as long as the money hasn’t been used.</p>',
  },
};

/** Shops are asked about their money with each transfer. */
export const MERCHANT_CONFIGURATION: Readonly<Record<string, unknown>> = {
  ...REMOTE_CONFIGURATION,
  IRT_REASONS: [],
  SOURCE_OF_FUNDS: [
    { value: 'Investment', label: 'Proceeds from Business' },
    { value: 'Savings', label: 'Savings' },
    { value: 'Other', label: 'Other' },
  ],
  PURPOSE_OF_FUNDS: [
    { value: 'Goods and Services', label: 'Goods and Services' },
    { value: 'Rental', label: 'Rental' },
    { value: 'Family', label: 'Allowance' },
  ],
};
