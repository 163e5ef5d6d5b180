import { batch, computed, signal } from '@preact/signals';
import { ANSWER_PATIENCE_MS, missingAnswer } from '../../../backend/missingAnswer';
import { container } from '../../../core/Container';
import { inTime } from '../../../core/values/inTime';
import { mainWalletCode } from '../../../money/balances/mainWalletCode';
import type { WalletBalance } from '../../../money/balances/WalletBalance';
import type { WalletService } from '../../../money/balances/WalletService';
import { AmountEntry } from '../../../payment/amount/AmountEntry';
import { PinKeeper } from '../../../session/pin/PinKeeper';
import { suggestedAmounts } from '../../../widgets/format/amountSuggestions';

/** Money on its way from one of the customer's wallets to another. */
export interface WalletMove {
  from: WalletBalance;
  to: WalletBalance;
  amount: number;
}

/** What the customer has chosen so far. */
export class InterWalletTransferStore {
  readonly sourceAccounts = signal<readonly WalletBalance[]>([]);
  readonly destinationAccounts = signal<readonly WalletBalance[]>([]);
  readonly selectedSource = signal<WalletBalance | undefined>(undefined);
  readonly selectedDestination = signal<WalletBalance | undefined>(undefined);
  readonly amountEntry = new AmountEntry(() => ({
    isWhole: true,
    balance: this.selectedSource.value?.amount,
    suggestions: suggestedAmounts('ZMY_SUGGESTIONS_AMOUNT'),
  }));

  /** Nothing while something is missing or the wallet holds too little. */
  readonly move = computed<WalletMove | undefined>(() => {
    const { amount, isReady } = this.amountEntry;
    const [from, to] = [this.selectedSource.value, this.selectedDestination.value];
    return from && to && amount.value && isReady.value ? { from, to, amount: amount.value } : undefined;
  });

  constructor(private readonly wallets: Pick<WalletService, 'findWallets' | 'refreshBalances'>) {}

  async loadTransferWallets(pin: string): Promise<void> {
    // Without the list only the main wallet would be asked for, and pass for the only one.
    if (!(await inTime(this.wallets.findWallets(), ANSWER_PATIENCE_MS))) throw missingAnswer();
    const lines = await this.wallets.refreshBalances(pin, { showErrors: false });
    await container.get(PinKeeper).remember(pin);
    const isMainWallet = ({ code }: WalletBalance) => code === mainWalletCode();
    batch(() => {
      this.sourceAccounts.value = lines.filter((line) => !isMainWallet(line));
      this.destinationAccounts.value = lines.filter(isMainWallet);
      this.selectedDestination.value = this.destinationAccounts.value[0];
      const [only, ...others] = this.sourceAccounts.value;
      if (only && !others.length) this.selectSource(only);
    });
  }

  /** Nobody knows what they hold now: until the customer looks again, nothing may go from them. */
  coverWallets(): void {
    batch(() => {
      this.sourceAccounts.value = [];
      this.destinationAccounts.value = [];
      this.selectedSource.value = undefined;
      this.selectedDestination.value = undefined;
      this.amountEntry.clear();
    });
  }

  /** An empty wallet has nothing to give. */
  selectSource(wallet: WalletBalance): void {
    if (wallet.amount > 0) this.selectedSource.value = wallet;
  }
}
