import type { ApiClient } from '../../../backend/ApiClient';
import { debugLog } from '../../../core/debugLog';
import type { DataMap, StoreData } from '../../../core/StoreData';
import { isRecord } from '../readRows';
import { type FeeRange, findFeeRanges } from './FeeRange';

const STORE_KEY = 'TARIFS';
/** Its row holds for every service that comes after it in the table. */
const ANY_NUMBER = 'Corvane Number';

/** The operator's price list, and what an operation costs by it. */
export class TariffService {
  #tariffs: DataMap = {};
  #loading: Promise<DataMap> | undefined;

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
  ) {}

  /** From memory when it is there; `force` asks the back end again. Never fails: without any table it is empty. */
  async loadTariffs({ force = false } = {}): Promise<DataMap> {
    if (!force && Object.keys(this.#tariffs).length) return this.#tariffs;
    this.#loading ??= this.#load().finally(() => {
      this.#loading = undefined;
    });
    return this.#loading;
  }

  feeRangesForService(amount: number, tariffKey: string): FeeRange[] {
    return findFeeRanges(this.#tariffs, amount, tariffKey);
  }

  /**
   * The fee of an operation, as the text of a number: "150", "37.5". Null when the price list has no fee for it;
   * fails when the fee can't be known.
   */
  async computeTariffFee(amount: number, tariffKey: string, service: string): Promise<string | null> {
    const tariffs = await this.loadTariffs();
    if (!Object.keys(tariffs).length) throw new Error('There is no price list');
    const ranges = findFeeRanges(tariffs, amount, tariffKey);
    const range = ranges.find((each) => each.service === service || each.service === ANY_NUMBER);
    if (!range) return null;
    // The script language comes with the first fee, not with the app.
    const { feeOf } = await import('./feeOf');
    return feeOf(range, amount);
  }

  async #load(): Promise<DataMap> {
    try {
      const tariffs = await this.api.getJson('/tarifs');
      if (!isRecord(tariffs)) throw new TypeError('The price list is no table');
      this.#tariffs = tariffs;
      await this.storeData.keepForDevice({ [STORE_KEY]: tariffs });
    } catch (error) {
      debugLog('The last known price list is used', error);
      const stored = await this.storeData.readForDevice(STORE_KEY);
      if (isRecord(stored)) this.#tariffs = stored;
    }
    return this.#tariffs;
  }
}
