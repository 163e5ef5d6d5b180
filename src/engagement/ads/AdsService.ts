import { ApiClient } from '../../backend/ApiClient';
import type { Container } from '../../core/Container';
import { SettingsStore } from '../../core/SettingsStore';
import { StoreData } from '../../core/StoreData';
import type { PromotedItem } from './PromotedItem';
import { readPromotedItem } from './readPromotedItem';

interface Place {
  count: number;
  tag: string;
}

/** What the operator promotes on the app's pages. Each place is asked for once for a line and language. */
export class AdsService {
  readonly #known = new Map<string, readonly PromotedItem[]>();
  /** By what each was found. */
  readonly #places = new WeakMap<PromotedItem, Place>();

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
    const place = this.#places.get(ad);
    if (!place) return ad;
    const ads = await this.#read(place);
    return ads.find(({ action, extra }) => action?.ipp === ad.action?.ipp && extra?.to === ad.extra?.to);
  }

  async #read(place: Place): Promise<readonly PromotedItem[]> {
    const { count, tag } = place;
    const name = this.#nameOf(count, tag);
    const answer = await this.api.getJson('/ads', { query: { count, offset: 0, tag } });
    if (!Array.isArray(answer)) throw new TypeError('The ads are no list');
    const ads = answer.map(readPromotedItem);
    for (const ad of ads) this.#places.set(ad, place);
    this.#known.set(name, ads);
    return ads;
  }

  #nameOf(count: number, tag: string): string {
    return [tag, count, this.settings.currentLanguage].join();
  }
}
