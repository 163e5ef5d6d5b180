import { signal } from '@preact/signals';
import type { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { nationalNumber } from '../../../core/values/phoneNumber';
import { AmountEntry } from '../../../payment/amount/AmountEntry';
import type { ContactData } from '../../../widgets/contacts/ContactData';
import { homeCorridor } from '../../../widgets/contacts/corridors';
import { isHomeNumber } from '../receiver/numberPatterns';
import type { Receiver } from '../receiver/Receiver';

export interface BonusTransfer {
  receiver: Receiver;
  amount: number;
}

const SUGGESTIONS = [500, 1000, 2000, 3000, 4000, 5000];

/** Who gets how much of the customer's bonus. */
export class BonusTransferStore {
  readonly number = signal('');
  readonly numberError = signal<string | null>(null);
  readonly receiver = signal<Receiver | undefined>(undefined);
  readonly amountEntry: AmountEntry;

  constructor(private readonly storeData: StoreData) {
    const bounds = storeData.liveState.getLiveValue<Readonly<Record<string, unknown>>>('appBoundValues');
    const limits = {
      minAmount: Number(bounds?.P2PCREDIT_MIN_AMOUNT ?? 100),
      maxAmount: Number(bounds?.P2PCREDIT_MAX_AMOUNT ?? 5000),
    };
    this.amountEntry = new AmountEntry(() => ({ limits, isWhole: true, suggestions: SUGGESTIONS }));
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

  /** The transfer that is asked for; nothing while the amount won't do. */
  takeTransfer(): BonusTransfer | undefined {
    const [receiver, amount] = [this.receiver.value, this.amountEntry.take()];
    return receiver && amount ? { receiver, amount } : undefined;
  }

  #findNumberProblem(msisdn: string): string | null {
    if (!isHomeNumber(msisdn)) return translate('BUY_FORFAIT_AND_DATA.UNAUTHORIZED_NUMBER');
    if (msisdn !== this.storeData.data.msisdn) return null;
    return translate('BUY_FORFAIT_AND_DATA.SELF_MSISDN_NOT_AUTHORIZED');
  }
}
