import { effect, signal, untracked } from '@preact/signals';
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
    private readonly tariffs: Pick<TariffService, 'priceOf' | 'tariffs'>,
    private readonly entry: AmountEntry,
    private readonly tariff: readonly [key: string, service: string],
  ) {
    this.dispose = effect(() => {
      void [entry.amount.value, tariffs.tariffs.value];
      untracked(() => void this.#workOut());
    });
  }

  /** For "continue": waits for it where it isn't known yet. */
  async take(): Promise<number | undefined> {
    return this.value.peek() ?? (await whileWaiting(() => this.#workOut()));
  }

  /** A late answer never stands beside a newer amount. */
  async #workOut(): Promise<number | undefined> {
    const question = ++this.#newest;
    this.value.value = undefined;
    const amount = this.entry.amount.peek();
    const fee = amount && (await this.tariffs.priceOf(amount, ...this.tariff));
    if (question === this.#newest) this.value.value = fee;
    return fee;
  }
}
