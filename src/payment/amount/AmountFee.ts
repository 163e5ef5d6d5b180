import { effect, type ReadonlySignal, signal, untracked } from '@preact/signals';
import type { TariffService } from '../../money/tariffs/TariffService';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';

/** What the price list takes for an amount, worked out while the customer types it. */
export class AmountFee {
  /** Nothing while it is being worked out, or when nobody can tell. */
  readonly value = signal<number | undefined>(undefined);
  readonly dispose: () => void;
  #newest = 0;

  constructor(
    private readonly tariffs: Pick<TariffService, 'priceOf' | 'tariffs'>,
    /** Nothing while no fee is wanted. */
    private readonly amount: ReadonlySignal<number | undefined>,
    private readonly tariff: readonly [key: string, service: string],
  ) {
    this.dispose = effect(() => {
      void [amount.value, tariffs.tariffs.value];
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
    const amount = this.amount.peek();
    const fee = amount && (await this.tariffs.priceOf(amount, ...this.tariff));
    if (question === this.#newest) this.value.value = fee;
    return fee;
  }
}
