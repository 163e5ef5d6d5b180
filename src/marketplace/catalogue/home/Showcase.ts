import { Loaded } from '../../../backend/Loaded';
import { trackEvent } from '../../../backend/tracking';
import type { Category } from '../products/Category';
import type { MarketplaceBanner } from '../products/MarketplaceBanner';
import type { MarketplaceService, ShopSection, ShopWindow } from '../products/MarketplaceService';
import type { PhysicalShop } from '../products/PhysicalShop';

const WINDOWS: readonly ShopWindow[] = ['PROMOTIONS', 'NEWS', 'BEST_SELLING'];

/** What the shop's home shows of one super-category. Each has its own, so that a late answer gets into no other. */
export class Showcase {
  readonly banners: Loaded<readonly MarketplaceBanner[]>;
  readonly categories: Loaded<readonly Category[]>;
  readonly events: Loaded<readonly PhysicalShop[]>;
  readonly windows: readonly ShopSection[];

  constructor(
    market: MarketplaceService,
    readonly superCategory: Category,
  ) {
    const { id, type } = superCategory;
    this.banners = new Loaded(() => market.getBanners(superCategory));
    this.categories = new Loaded(() => market.getCategoriesBySuperCategory(id));
    this.events = new Loaded(() => market.getProductsBySuperCategory(id));
    this.windows = WINDOWS.map((window) => market.sectionOf(window, type === 'ALL' ? undefined : id));
  }

  /** Where no window has anything in it, this list tells why: it is empty, or it could not be loaded. */
  get bareList(): Loaded<readonly unknown[]> | undefined {
    const { categories } = this;
    const shelves = this.windows.map(({ products }) => products);
    if (!shelves.every(({ value, problem }) => (value ? !value.length : problem))) return undefined;
    const failed = [...shelves, categories].find(({ value, problem }) => problem && !value);
    const leadsOn = categories.isLoading || categories.value?.length;
    return failed ?? (leadsOn ? undefined : shelves[0]);
  }

  async load(): Promise<void> {
    const { type } = this.superCategory;
    const goods = [this.banners, ...this.windows.map(({ products }) => products)];
    await Promise.all([
      ...(type === 'TICKET' ? [this.#loadEvents()] : goods.map((list) => list.load())),
      type !== 'ALL' && this.categories.load(),
    ]);
  }

  async #loadEvents(): Promise<void> {
    await this.events.load();
    const { problem } = this.events;
    if (problem) trackEvent('failed_show_ticketing_content', { message: problem });
    else trackEvent('show_ticketing_content');
  }
}
