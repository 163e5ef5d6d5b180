import { effect, signal, untracked } from '@preact/signals';
import { debugLog } from '../../core/debugLog';
import type { TariffService } from '../../wallet/accounts/tariffs/TariffService';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import type { AmountEntry } from './AmountEntry';

/** What the price list takes for the amount that is in the field now. */
export class AmountFee {
  /** Nothing while it is being worked out, or when nobody can tell. */
  readonly value = signal<number | undefined>(undefined);
  readonly dispose: () => void;
  #newest = 0;

  constructor(
    private readonly tariffs: Pick<TariffService, 'computeTariffFee'>,
    private readonly entry: AmountEntry,
    private readonly tariff: readonly [key: string, service: string],
  ) {
    this.dispose = effect(() => {
      const amount = entry.amount.value;
      untracked(() => void this.#show(amount));
    });
  }

  /** For "continue": waits for it where it isn't known yet. */
  async take(): Promise<number | undefined> {
    const amount = this.entry.amount.peek();
    return this.value.peek() ?? (amount && whileWaiting(() => this.#find(amount)));
  }

  async #show(amount: number | undefined): Promise<void> {
    const question = ++this.#newest;
    this.value.value = undefined;
    const fee = amount && (await this.#find(amount));
    if (question === this.#newest) this.value.value = fee;
  }

  async #find(amount: number): Promise<number | undefined> {
    try {
      return Number((await this.tariffs.computeTariffFee(amount, ...this.tariff)) ?? 0);
    } catch (error) {
      debugLog('A fee is unknown', error);
      return undefined;
    }
  }
}
