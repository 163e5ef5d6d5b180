import { configPattern } from '../../../backend/configPattern';
import { configValue } from '../../../backend/configValue';
import { container } from '../../../core/Container';
import { Live } from '../../../core/Live';
import { StoreData } from '../../../core/StoreData';
import { fieldsOf, numberOf } from '../../../core/values/fieldReaders';
import type { AmountLimits } from '../../../payment/amount/AmountEntry';
import type { PaymentEnd } from '../../../payment/Payment';
import { homeNumberPattern, landlinePattern } from '../../../payment/receiver/homeNumbers';
import type { Receiver } from '../../../payment/receiver/Receiver';
import { LANDLINE_LENGTH } from '../../../widgets/fields/missingDigits';
import { suggestedAmounts } from '../../../widgets/format/amountSuggestions';
import { buyAirtime } from './buyAirtime';
import { sendAirtime } from './sendAirtime';
import { sendBonus } from './sendBonus';

/** What is asked for on such a page. */
export interface AirtimeOrder {
  receiver: Receiver;
  amount: number;
  form: AirtimeForm;
  /** Leaves the page after success, where the customer wants that. */
  leave: () => void;
}

/** All that tells one page that gives airtime, or something like it, from the others. */
export interface AirtimeForm {
  /** The key of its title. */
  title: string;
  /** As visits are counted. */
  screen?: readonly [name: string, className: string];
  /** The favourites that hold who was chosen before. */
  favKey: string;
  numberPattern: () => string;
  /** The key of what is said about any other number. */
  wrongNumber: string;
  takesMyself?: boolean;
  /** Comes from what the customer has already; otherwise it is bought. */
  isGift?: boolean;
  isLandline?: boolean;
  /** Of the number. */
  length?: number;
  limits: () => AmountLimits;
  /** Of the amount; that of all airtime when absent. */
  maxLength?: () => number;
  suggestions: () => readonly number[];
  send: (order: AirtimeOrder) => Promise<PaymentEnd>;
}

const MOBILE = {
  numberPattern: () => configPattern('TELCO_P2P_MSISDN_REGEXP', '^((0|[+])?267)?([7]([0-9]){7})$'),
  wrongNumber: 'BUY_FORFAIT_AND_DATA.UNAUTHORIZED_NUMBER',
};

const LANDLINE = {
  numberPattern: landlinePattern,
  wrongNumber: 'BUY_FORFAIT_AND_DATA.WRONG_LANDLINE',
  isLandline: true,
  length: LANDLINE_LENGTH,
};

export const AIRTIME_FORMS = {
  topUp: {
    ...MOBILE,
    title: 'BUY_FORFAIT_AND_DATA.FIXE_TITLE_VOIVE',
    screen: ['phoneCredit', 'PhoneCreditPage'],
    favKey: 'FAVS.SERVICES.VOICE',
    takesMyself: true,
    limits: () => limitsFrom('TOPUP'),
    suggestions: () => suggestedAmounts('TELCO_SUGGESTIONS_AMOUNT'),
    send: buyAirtime,
  },
  landlineTopUp: {
    ...LANDLINE,
    title: 'BUY_FORFAIT_AND_DATA.RECHARGE_LANDLINE',
    screen: ['broadbandCredit', 'BroadBandCreditPage'],
    favKey: 'FAVS.SERVICES.VOICEFIX',
    limits: () => limitsFrom('TOPUP_FIXE'),
    suggestions: () => suggestedAmounts('TELCO_FIXE_SUGGESTIONS_AMOUNT'),
    send: buyAirtime,
  },
  transfer: {
    ...MOBILE,
    title: 'SERVICES_NAME.TELCO_P2P',
    screen: ['p2pTransfer', 'P2PTransferPage'],
    favKey: 'FAVS.SERVICE.P2PTRANSFER',
    isGift: true,
    limits: () => limitsFrom('TRANSFERT_CREDIT'),
    suggestions: () => suggestedAmounts('TELCO_P2P_SUGGESTIONS_AMOUNT'),
    send: sendAirtime,
  },
  landlineTransfer: {
    ...LANDLINE,
    title: 'BUY_FORFAIT_AND_DATA.TITLE_LANDLINE',
    screen: ['p2pTransfer', 'P2PTransferPage'],
    favKey: 'FAVS.SERVICE.RECHARGE_LANDLINE',
    isGift: true,
    limits: () => limitsFrom('CREDIT_P2P_FIXE'),
    suggestions: () => suggestedAmounts('TELCO_P2P_FIXE_SUGGESTIONS_AMOUNT'),
    send: sendAirtime,
  },
  bonus: {
    ...MOBILE,
    numberPattern: homeNumberPattern,
    title: 'BONUS_TRANSFER.TITLE',
    favKey: 'FAVS.SERVICES.P2PT',
    isGift: true,
    limits: () => ({
      minAmount: bonusBound('P2PCREDIT_MIN_AMOUNT', 100),
      maxAmount: bonusBound('P2PCREDIT_MAX_AMOUNT', 5000),
    }),
    maxLength: () => bonusBound('P2PCREDIT_MAX_AMOUNT_INPUT', 9),
    suggestions: () => [500, 1000, 2000, 3000, 4000, 5000],
    send: sendBonus,
  },
} satisfies Record<string, AirtimeForm>;

export type AirtimeFormName = keyof typeof AIRTIME_FORMS;

function limitsFrom(setting: string): AmountLimits {
  return {
    minAmount: configValue(`${setting}_MIN_AUTHORIZED_AMOUNT`, 'integer', 2),
    maxAmount: configValue(`${setting}_MAX_AUTHORIZED_AMOUNT`, 'integer', 500),
  };
}

/** Published pages may set how much of a bonus can be passed on. */
const bonusBounds = new Live('appBoundValues', fieldsOf);

function bonusBound(name: string, usual: number): number {
  return numberOf(bonusBounds.in(container.get(StoreData))[name]) ?? usual;
}
