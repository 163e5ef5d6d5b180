import { effect, type ReadonlySignal, signal, untracked } from '@preact/signals';
import { addMoney } from '../../../core/values/addMoney';
import type { TariffService } from '../../../money/tariffs/TariffService';
import type { Road } from './checkReceiver';

/** Each is missing while it is worked out, or when it can't be known. */
export interface TransferFees {
  transferFee?: number;
  /** What the receiver pays to take the money out at an agent. */
  operationFee?: number;
}

/** What a transfer within the country costs by the price list, worked out while the customer types. Abroad the quote tells it. */
export class TransferPrice {
  readonly fees = signal<TransferFees>({});
  /** The sender wants to pay the withdrawal fee too. */
  readonly withCharge = signal(false);

  #newest = 0;

  constructor(
    private readonly tariffs: Pick<TariffService, 'priceOf' | 'tariffs'>,
    private readonly road: ReadonlySignal<Road | undefined>,
    private readonly amount: ReadonlySignal<number | undefined>,
  ) {}

  /** Keeps the fees up to date with what is typed. Returns what ends that. */
  follow(): () => void {
    return effect(() => {
      void [this.road.value, this.amount.value, this.withCharge.value];
      if (!Object.keys(this.tariffs.tariffs.value).length) this.fees.value = {};
      untracked(() => void this.workOut());
    });
  }

  /** For the terms of this moment. A late answer never stands beside a newer amount. */
  async workOut(): Promise<TransferFees> {
    const price = ++this.#newest;
    const fees = await this.#findFees();
    if (price === this.#newest) this.fees.value = fees;
    return fees;
  }

  /** The part of the fees that is sent on top of the amount: null where the sender wants to pay it, and nobody knows it. */
  chargeIn({ operationFee }: TransferFees): number | null {
    return this.withCharge.value && this.road.value === 'home' ? (operationFee ?? null) : 0;
  }

  /** A service that is not on the price list is free. */
  async #findFees(): Promise<TransferFees> {
    const [road, amount, withCharge] = [this.road.peek(), this.amount.peek(), this.withCharge.peek()];
    if (!amount || !road || road === 'abroad') return {};
    if (road === 'otherNetwork')
      return { transferFee: await this.tariffs.priceOf(amount, 'TNO_TRANS', 'TNO') };
    const operationFee = await this.tariffs.priceOf(amount, 'COUT', 'PRINCIPAL');
    const sent = withCharge ? addMoney(amount, operationFee ?? 0) : amount;
    return { transferFee: await this.tariffs.priceOf(sent, 'TRANS', 'Botswana'), operationFee };
  }
}
