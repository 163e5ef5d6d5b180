import { signal } from '@preact/signals';
import type { Container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { shareFiles } from '../../platform/shareFiles';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { showSuccessToast } from '../../widgets/toasts/showSuccessToast';
import { type PayingAccount, recapBalance } from './recapBalance';
import { drawReceipt } from './receipt/drawReceipt';
import { type ReceiptData, writeReceipt } from './receipt/Receipt';

export interface RecapData extends Omit<ReceiptData, 'date'>, PayingAccount {
  /** When the operation took place; now, when absent. */
  date?: Date;
  /** Loads what the account that paid holds now. */
  showBalance: boolean;
  /** Without a name the receipt can't be shared. */
  receiptFileName?: string;
  showIllustration?: boolean;
}

/** What is known about an operation that has succeeded. */
export class RecapStore {
  readonly receipt;
  /** Shown only when it is known. */
  readonly balance = signal<number | undefined>(undefined);
  readonly isBalanceLoading = signal(false);
  readonly showsIllustration;
  readonly #logo = new Image();

  constructor(
    private readonly container: Container,
    private readonly data: RecapData,
  ) {
    const ownNumber = String(container.get(StoreData).data.msisdn);
    this.receipt = writeReceipt({ date: new Date(), ...data }, ownNumber);
    this.showsIllustration = signal(data.showIllustration ?? true);
    this.#logo.src = '/assets/app-icon.svg';
  }

  async loadBalance(): Promise<void> {
    if (!this.data.showBalance) return;
    this.isBalanceLoading.value = true;
    this.balance.value = await recapBalance(this.container, this.data);
    this.isBalanceLoading.value = false;
  }

  /** The balance is nobody else's business, so the picture is drawn without it. */
  shareReceipt = async (): Promise<void> => {
    this.showsIllustration.value = false;
    try {
      const logo = this.#logo.naturalWidth ? this.#logo : undefined;
      const picture = await drawReceipt(this.receipt, logo);
      const name = this.data.receiptFileName ?? 'recu.png';
      const outcome = await shareFiles([new File([picture], name, { type: 'image/png' })]);
      if (outcome === 'saved') showSuccessToast(translate('RECAP_PAGE.RECEIPT_SAVED'));
    } catch (error) {
      debugLog('The receipt could not be shared', error);
      showErrorToast(translate('RECAP_PAGE.RECEIPT_FAILED'));
    }
  };
}
