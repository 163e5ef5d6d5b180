import { batch, computed, signal } from '@preact/signals';
import { scrambleForSession } from '../../../backend/scrambler';
import { rememberPin } from '../../../session/rememberedPin';
import { buildAmountSuggestionChips, suggestedAmounts } from '../../../widgets/format/amountSuggestions';
import { mainWalletCode } from '../../accounts/balances/mainWalletCode';
import type { SoldData } from '../../accounts/balances/SoldData';
import type { WalletService } from '../../accounts/balances/WalletService';

/** Money on its way from one of the customer's wallets to another. */
export interface WalletMove {
  from: SoldData;
  to: SoldData;
  amount: number;
}

/** What the customer has chosen so far. */
export class InterWalletTransferStore {
  readonly sourceAccounts = signal<readonly SoldData[]>([]);
  readonly destinationAccounts = signal<readonly SoldData[]>([]);
  readonly selectedSource = signal<SoldData | undefined>(undefined);
  readonly selectedDestination = signal<SoldData | undefined>(undefined);
  /** Digits only. */
  readonly amount = signal('');
  readonly suggestions = buildAmountSuggestionChips(suggestedAmounts('ZMY_SUGGESTIONS_AMOUNT'));

  readonly isTooMuch = computed(() => Number(this.amount.value) > (this.selectedSource.value?.amount ?? 0));
  /** Nothing while something is missing or the wallet holds too little. */
  readonly move = computed<WalletMove | undefined>(() => {
    const [from, to, amount] = [
      this.selectedSource.value,
      this.selectedDestination.value,
      Number(this.amount.value),
    ];
    return from && to && amount > 0 && !this.isTooMuch.value ? { from, to, amount } : undefined;
  });

  constructor(private readonly wallets: Pick<WalletService, 'refreshBalances'>) {}

  /** With the PIN as it was typed. */
  async loadTransferWallets(pin: string): Promise<void> {
    const lines = await this.wallets.refreshBalances(scrambleForSession(pin), { showErrors: false });
    await rememberPin(pin);
    const isMainWallet = ({ code }: SoldData) => code === mainWalletCode();
    batch(() => {
      this.sourceAccounts.value = lines.filter((line) => !isMainWallet(line));
      this.destinationAccounts.value = lines.filter(isMainWallet);
      this.selectedDestination.value = this.destinationAccounts.value[0];
      const [only, ...others] = this.sourceAccounts.value;
      if (only && !others.length) this.selectSource(only);
    });
  }

  /** An empty wallet has nothing to give. */
  selectSource(wallet: SoldData): void {
    if (wallet.amount > 0) this.selectedSource.value = wallet;
  }
}
