import type { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { AmountEntry } from '../../../payment/amount/AmountEntry';
import { homeNumberPattern, isHomeNumber } from '../../../payment/receiver/homeNumbers';
import type { Receiver } from '../../../payment/receiver/Receiver';
import { ReceiverChoice } from '../../../payment/receiver/ReceiverChoice';
import { RECENT_BONUS_RECEIVERS } from './runBonusTransfer';

export interface BonusTransfer {
  receiver: Receiver;
  amount: number;
}

const SUGGESTIONS = [500, 1000, 2000, 3000, 4000, 5000];

/** Who gets how much of the customer's bonus. */
export class BonusTransferStore {
  readonly receiverChoice = new ReceiverChoice(() => ({
    favoritesKey: RECENT_BONUS_RECEIVERS,
    numberPattern: homeNumberPattern(),
    check: (receiver) =>
      isHomeNumber(receiver.msisdn) ? receiver : translate('BUY_FORFAIT_AND_DATA.UNAUTHORIZED_NUMBER'),
  }));
  readonly amountEntry: AmountEntry;

  constructor(storeData: StoreData) {
    const bounds = storeData.liveState.getLiveValue<Readonly<Record<string, unknown>>>('appBoundValues');
    const limits = {
      minAmount: Number(bounds?.P2PCREDIT_MIN_AMOUNT ?? 100),
      maxAmount: Number(bounds?.P2PCREDIT_MAX_AMOUNT ?? 5000),
    };
    this.amountEntry = new AmountEntry(() => ({ limits, isWhole: true, suggestions: SUGGESTIONS }));
  }

  /** The transfer that is asked for; nothing while the amount won't do. */
  takeTransfer(): BonusTransfer | undefined {
    const [receiver, amount] = [this.receiverChoice.receiver.value, this.amountEntry.take()];
    return receiver && amount ? { receiver, amount } : undefined;
  }

  clear(): void {
    this.receiverChoice.clear();
    this.amountEntry.clear();
  }
}
