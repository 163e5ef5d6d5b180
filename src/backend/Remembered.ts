import { debugLog } from '../core/debugLog';
import { chosenSettings } from '../core/SettingsStore';
import type { StoreData } from '../core/StoreData';
import { type Explain, Loaded } from './Loaded';
import { whenLineIsFree } from './lineUse';

interface RememberedSource<T> {
  fetch: () => Promise<unknown>;
  /** Fails for an answer that makes no sense. The copy on the device goes through it too. */
  read: (answer: unknown) => T;
  /** Names that copy. */
  storedAs: string;
  explain?: Explain;
}

/**
 * What a page shows at once, as it was at the last visit: the best for all that seldom changes. A newer answer is shown
 * at the next visit, so that what lies under the customer's finger stays where it is.
 */
export class Remembered<T> extends Loaded<T> {
  #showNow = false;
  #language: unknown;

  constructor(
    private readonly source: RememberedSource<T>,
    private readonly storeData: StoreData,
  ) {
    super(() => fetchAndStore(source, storeData), source.explain);
    this.#language = languageOf(storeData);
    this.#showCopy();
  }

  /**
   * For each visit anew. With `showNow` the customer has asked for it, or has to see what is true now; so has whoever
   * reads another language than at the last visit.
   */
  override async load({ showNow = false } = {}): Promise<void> {
    this.#showNow = showNow || languageOf(this.storeData) !== this.#language;
    this.#showCopy();
    if (this.value !== undefined && !this.#showNow) await whenLineIsFree();
    await super.load();
  }

  protected override take(value: T): void {
    this.#language = languageOf(this.storeData);
    this.hold(this.#showNow ? value : (this.value ?? value));
  }

  #showCopy(): void {
    const copy = this.storeData.data[this.source.storedAs];
    if (copy === undefined || copy === null) return;
    try {
      this.hold(this.source.read(copy));
    } catch (error) {
      debugLog('The copy of an earlier release can’t be read', error);
    }
  }
}

async function fetchAndStore<T>(source: RememberedSource<T>, storeData: StoreData): Promise<T> {
  const answer = await source.fetch();
  const value = source.read(answer);
  void storeData.keepForCustomer({ [source.storedAs]: answer });
  return value;
}

function languageOf(storeData: StoreData): unknown {
  return chosenSettings.in(storeData).language;
}
