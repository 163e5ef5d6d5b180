import { signal } from '@preact/signals';
import { ApiClient } from '../../backend/ApiClient';
import type { Container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { type DataMap, StoreData } from '../../core/StoreData';
import { inTime } from '../../core/values/inTime';
import { type FeeRange, findFeeRanges, hasPrices, pricedServices } from './FeeRange';

const STORE_KEY = 'TARIFS';
/** Its row holds for every service that comes after it in the table. */
const ANY_NUMBER = 'Corvane Number';

/** "WRONG_FEE", or "Les frais ont changé". */
const ABOUT_FEES = /fee|frais|tarif/i;

/** The script language works out some fees. It comes with the price list, not with the app. */
const feeCode = () => import('./feeOf');

/** The operator's price list, and what an operation costs by it. */
export class TariffService {
  /** Empty until it is loaded. Whoever works out a fee while drawing is drawn again when another list arrives. */
  readonly tariffs = signal<DataMap>({});
  #loading: Promise<DataMap> | undefined;
  #newest: Promise<true> | undefined;
  /** The one on the device may be what a payment has just been refused for. */
  #isOutdated = false;

  static make(it: Container): TariffService {
    return new TariffService(it.get(ApiClient), it.get(StoreData));
  }

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
  ) {}

  /**
   * From memory when it is there; `force` asks the back end again. Never fails: without any table it is empty, and so it
   * is after a few seconds without an answer.
   */
  async loadTariffs({ force = false } = {}): Promise<DataMap> {
    if (!force && Object.keys(this.tariffs.peek()).length) return this.tariffs.peek();
    this.#loading ??= this.#load().finally(() => {
      this.#loading = undefined;
    });
    return this.#loading;
  }

  /**
   * The operator may have changed its prices: no fee is known until its list is here again. After a refusal for anything
   * else, such as too little money, the last known one will do where no other comes.
   */
  renew(refusal: string): void {
    this.#isOutdated ||= ABOUT_FEES.test(refusal);
    this.tariffs.value = {};
    void this.loadTariffs();
  }

  feeRangesForService(amount: number, tariffKey: string): FeeRange[] {
    return findFeeRanges(this.tariffs.value, amount, tariffKey);
  }

  /**
   * The fee of an operation, as the text of a number: "150", "37.5". Null when the price list has no fee for it;
   * fails when the fee can't be known, as between or past the rows of a list that has some.
   */
  async computeTariffFee(amount: number, tariffKey: string, service: string): Promise<string | null> {
    const tariffs = await this.loadTariffs();
    if (!Object.keys(tariffs).length) throw new Error('There is no price list');
    const isAsked = (each: { service: string }) => each.service === service || each.service === ANY_NUMBER;
    const range = findFeeRanges(tariffs, amount, tariffKey).find(isAsked);
    if (!range) {
      if (!pricedServices(tariffs, tariffKey).some(isAsked)) return null;
      throw new RangeError(`The price list has no row for ${amount}`);
    }
    const { feeOf } = await feeCode();
    return feeOf(range, amount);
  }

  /** The same fee as a number, 0 where the price list has none. Nothing when it can't be known. */
  async priceOf(amount: number, tariffKey: string, service: string): Promise<number | undefined> {
    try {
      return Number((await this.computeTariffFee(amount, tariffKey, service)) ?? 0);
    } catch (error) {
      debugLog('A fee is unknown', error);
      return undefined;
    }
  }

  /** The same by the operator's newest list; by the last known one when there is no answer. */
  async currentPriceOf(amount: number, tariffKey: string, service: string): Promise<number | undefined> {
    await this.loadTariffs({ force: true });
    return this.priceOf(amount, tariffKey, service);
  }

  async #load(): Promise<DataMap> {
    // One that hangs is not asked again and again, with each digit that somebody types.
    this.#newest ??= this.#fetch().finally(() => {
      this.#newest = undefined;
    });
    try {
      if (!(await inTime(this.#newest))) await this.#takeStored();
    } catch (error) {
      debugLog('The last known price list is used', error);
      await this.#takeStored();
    }
    // Not with the first fee: after a release the host no longer has it, and a form may be open by then.
    feeCode().catch((error) => debugLog('The fees are worked out later', error));
    return this.tariffs.peek();
  }

  /** However late it comes, it takes the place of the last known one. */
  async #fetch(): Promise<true> {
    const tariffs = await this.api.getJson('/tarifs');
    if (!hasPrices(tariffs)) throw new TypeError('The answer is no price list');
    this.tariffs.value = tariffs;
    this.#isOutdated = false;
    await this.storeData.keepForDevice({ [STORE_KEY]: tariffs });
    return true;
  }

  /** Never in place of one that is here, or has come meanwhile. */
  async #takeStored(): Promise<void> {
    const stored = await this.storeData.readForDevice(STORE_KEY);
    const isMissing = !this.#isOutdated && !Object.keys(this.tariffs.peek()).length;
    if (isMissing && hasPrices(stored)) this.tariffs.value = stored;
  }
}
