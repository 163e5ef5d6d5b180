import { batch, computed, signal } from '@preact/signals';
import { scrambleForSession } from '../../../backend/scrambler';
import { rememberPin } from '../../../session/rememberedPin';
import { amountSuggestions, suggestedAmounts } from '../../../widgets/format/amountSuggestions';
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
export class InterWalletStore {
  readonly sources = signal<readonly SoldData[]>([]);
  readonly destinations = signal<readonly SoldData[]>([]);
  readonly source = signal<SoldData | undefined>(undefined);
  readonly destination = signal<SoldData | undefined>(undefined);
  /** Digits only. */
  readonly amount = signal('');
  readonly suggestions = amountSuggestions(suggestedAmounts('ZMY_SUGGESTIONS_AMOUNT'));

  readonly isTooMuch = computed(() => Number(this.amount.value) > (this.source.value?.amount ?? 0));
  /** Nothing while something is missing or the wallet holds too little. */
  readonly move = computed<WalletMove | undefined>(() => {
    const [from, to, amount] = [this.source.value, this.destination.value, Number(this.amount.value)];
    return from && to && amount > 0 && !this.isTooMuch.value ? { from, to, amount } : undefined;
  });

  constructor(private readonly wallets: Pick<WalletService, 'refreshBalances'>) {}

  /** With the PIN as it was typed. */
  async loadWallets(pin: string): Promise<void> {
    const lines = await this.wallets.refreshBalances(scrambleForSession(pin), { showErrors: false });
    await rememberPin(pin);
    const isMain = ({ code }: SoldData) => code === mainWalletCode();
    batch(() => {
      this.sources.value = lines.filter((line) => !isMain(line));
      this.destinations.value = lines.filter(isMain);
      this.destination.value = this.destinations.value[0];
      const [only, ...others] = this.sources.value;
      if (only && !others.length) this.chooseSource(only);
    });
  }

  /** An empty wallet has nothing to give. */
  chooseSource(wallet: SoldData): void {
    if (wallet.amount > 0) this.source.value = wallet;
  }
}
