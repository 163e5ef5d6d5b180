import { computed, signal } from '@preact/signals';
import type { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { nationalNumber } from '../../../core/values/phoneNumber';
import type { ContactData } from '../../../widgets/contacts/ContactData';
import { homeCorridor } from '../../../widgets/contacts/corridors';
import type { Limits } from '../limitsText';
import { isHomeNumber } from '../receiver/numberPatterns';
import type { Receiver } from '../receiver/Receiver';

export interface BonusTransfer {
  receiver: Receiver;
  amount: number;
}

/** Who gets how much of the customer's bonus. */
export class BonusTransferStore {
  readonly number = signal('');
  readonly numberError = signal<string | null>(null);
  readonly receiver = signal<Receiver | undefined>(undefined);
  /** As typed, with blanks. */
  readonly amountText = signal('');
  readonly amount = computed(() => Number(this.amountText.value.replace(/\s/g, '')));
  readonly limits: Limits;

  constructor(private readonly storeData: StoreData) {
    const bounds = storeData.liveState.getLiveValue<Readonly<Record<string, unknown>>>('appBoundValues');
    this.limits = {
      minAmount: Number(bounds?.P2PCREDIT_MIN_AMOUNT ?? 100),
      maxAmount: Number(bounds?.P2PCREDIT_MAX_AMOUNT ?? 5000),
    };
  }

  chooseReceiver({ msisdn: given, name }: Pick<ContactData, 'msisdn' | 'name'>): void {
    const msisdn = nationalNumber(given);
    this.number.value = msisdn;
    this.numberError.value = this.#findNumberProblem(msisdn);
    if (this.numberError.value) return;
    const isName = nationalNumber(name) !== msisdn;
    this.receiver.value = {
      road: 'home',
      corridor: homeCorridor,
      msisdn,
      name: isName ? name : '',
      ownerName: '',
    };
  }

  /** The transfer as it stands, or why it can't be made. */
  readTransfer(): BonusTransfer | string {
    const { minAmount, maxAmount } = this.limits;
    const [receiver, amount] = [this.receiver.value, this.amount.value];
    if (!receiver) return translate('BUY_FORFAIT_AND_DATA.PLEASE_SELECT_RECEIVER');
    if (!this.amountText.value.trim()) return translate('BUY_FORFAIT_AND_DATA.PLEASE_SELECT_AMOUNT');
    const params = { MIN: minAmount, MAX: maxAmount };
    if (amount > maxAmount) return translate('XMAX_AMOUNT_ALLOWED', { params });
    if (amount < minAmount) return translate('XMIN_AMOUNT_ALLOWED', { params });
    return { receiver, amount };
  }

  #findNumberProblem(msisdn: string): string | null {
    if (!isHomeNumber(msisdn)) return translate('BUY_FORFAIT_AND_DATA.UNAUTHORIZED_NUMBER');
    if (msisdn !== this.storeData.data.msisdn) return null;
    return translate('BUY_FORFAIT_AND_DATA.SELF_MSISDN_NOT_AUTHORIZED');
  }
}
