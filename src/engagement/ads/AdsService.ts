import { ApiClient } from '../../backend/ApiClient';
import type { Container } from '../../core/Container';
import { SettingsStore } from '../../core/SettingsStore';
import { StoreData } from '../../core/StoreData';
import type { AdPlace, PromotedItem } from './PromotedItem';
import { readPromotedItem } from './readPromotedItem';

/** What the operator promotes on the app's pages. Each place is asked for once for a line and language. */
export class AdsService {
  readonly #known = new Map<string, readonly PromotedItem[]>();

  static make(it: Container): AdsService {
    return new AdsService(it.get(ApiClient), it.get(StoreData), it.get(SettingsStore));
  }

  constructor(
    private readonly api: ApiClient,
    storeData: Pick<StoreData, 'onLineEnd'>,
    private readonly settings: Pick<SettingsStore, 'currentLanguage'>,
  ) {
    // They may say whose line gets what is bought.
    storeData.onLineEnd(() => this.#known.clear());
  }

  /** Those that are here already, without waiting. */
  knownAds(count: number, tag: string): readonly PromotedItem[] | undefined {
    return this.#known.get(this.#nameOf(count, tag));
  }

  async getAds(count: number, tag: string): Promise<readonly PromotedItem[]> {
    return this.knownAds(count, tag) ?? this.#read({ count, tag });
  }

  /** The offer of an ad as the operator makes it now, which may be another one by then; nothing when it has ended. */
  async readAgain(ad: PromotedItem): Promise<PromotedItem | undefined> {
    if (!ad.place) return ad;
    const ads = await this.#read(ad.place);
    return ads.find(({ action, extra }) => action?.ipp === ad.action?.ipp && extra?.to === ad.extra?.to);
  }

  async #read(place: AdPlace): Promise<readonly PromotedItem[]> {
    const { count, tag } = place;
    const name = this.#nameOf(count, tag);
    const answer = await this.api.getJson('/ads', { query: { count, offset: 0, tag } });
    if (!Array.isArray(answer)) throw new TypeError('The ads are no list');
    const ads = answer.map((row) => ({ ...readPromotedItem(row), place }));
    this.#known.set(name, ads);
    return ads;
  }

  #nameOf(count: number, tag: string): string {
    return [tag, count, this.settings.currentLanguage].join();
  }
}
