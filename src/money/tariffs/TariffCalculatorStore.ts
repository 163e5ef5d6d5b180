import { computed, signal } from '@preact/signals';
import { debugLog } from '../../core/debugLog';
import { fieldsOf, numberOf, textOf } from '../../core/values/fieldReaders';
import { tryParseNumber } from '../../core/values/tryParseNumber';
import { readAmount } from '../../widgets/format/amountInput';
import type { FeeRange } from './FeeRange';
import { feeOf, isToldOutright } from './feeOf';
import type { TariffService } from './TariffService';

interface Tariff {
  code: string;
  label: string;
  weight: number;
}

export interface PricedRange extends FeeRange {
  /** A word such as "free" where the price list says no number; nothing when it can't tell the fee. */
  feesValue?: number | string;
}

/** What each service of a tariff costs for an amount, while the customer types it. */
export class TariffCalculatorStore {
  /** Empty until there is a price list, which may also come late. */
  readonly tariffs = computed<readonly Tariff[]>(() =>
    Object.entries(this.service.tariffs.value)
      .map(([code, entry]) => readTariff(code, entry))
      .sort((one, other) => one.weight - other.weight),
  );
  readonly isLoading = signal(true);
  readonly selectedCode = signal<string | undefined>(undefined);
  readonly amountText = signal('');
  readonly results = computed(() => this.#recomputeFees());
  readonly hasNoPrice = computed(
    () => this.selectedCode.value !== undefined && this.#parsedAmount >= 1 && !this.results.value.length,
  );

  constructor(private readonly service: TariffService) {}

  async load(): Promise<void> {
    this.isLoading.value = true;
    await this.service.loadTariffs();
    this.isLoading.value = false;
  }

  get #parsedAmount(): number {
    return readAmount(this.amountText.value) ?? 0;
  }

  #recomputeFees(): readonly PricedRange[] {
    const amount = this.#parsedAmount;
    const code = this.selectedCode.value;
    if (!code || amount < 1) return [];
    try {
      return this.service
        .feeRangesForService(amount, code)
        .map((range) => ({ ...range, feesValue: findFee(range, amount) }))
        .sort((one, other) => one.weight - other.weight);
    } catch (error) {
      debugLog('The price list has a gap', error);
      return [];
    }
  }
}

function readTariff(code: string, entry: unknown): Tariff {
  const { label, weight } = fieldsOf(entry);
  return { code, label: textOf(label) ?? code, weight: numberOf(weight) ?? 0 };
}

function findFee(range: FeeRange, amount: number): number | string | undefined {
  try {
    return tryParseNumber(feeOf(range, amount));
  } catch (error) {
    if (isToldOutright(range)) return textOf(range.value);
    debugLog('A fee is unknown', error);
    return undefined;
  }
}
