import { signal } from '@preact/signals';
import type { Container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { serverNow } from '../../core/serverTime';
import { type ReceiptData, writeReceipt } from '../../widgets/receipt/Receipt';
import { ReceiptPicture } from '../../widgets/receipt/ReceiptPicture';

export interface RecapData extends Omit<ReceiptData, 'date'> {
  /** When the operation took place; now, when absent. */
  date?: Date | string;
  /** Gives what an account holds now, mostly the one that paid; nothing when nobody can tell. */
  loadBalance?: () => Promise<number | undefined>;
  /** The code of that account. */
  balanceOf?: string | null;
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
  readonly #picture;

  constructor(
    container: Container,
    private readonly data: RecapData,
  ) {
    const ownNumber = container.get(StoreData).ownNumber;
    const { target, date = new Date(serverNow()) } = data;
    const write = (value: string) => writeReceipt({ ...data, date, target: { ...target, value } }, ownNumber);
    this.receipt = write(target.value);
    this.showsIllustration = signal(data.showIllustration ?? true);
    this.#picture = new ReceiptPicture(
      write(target.valueForOthers ?? target.value),
      data.receiptFileName ?? 'recu.png',
    );
  }

  async loadBalance(): Promise<void> {
    if (!this.data.loadBalance) return;
    this.isBalanceLoading.value = true;
    const balance = await this.data.loadBalance();
    // One below 0 says that nobody knows.
    this.balance.value = (balance ?? 0) < 0 ? undefined : balance;
    this.isBalanceLoading.value = false;
  }

  /** The balance is nobody else's business, so the picture is drawn without it. */
  printRecap = async (): Promise<void> => {
    this.showsIllustration.value = false;
    await this.#picture.share();
  };
}
