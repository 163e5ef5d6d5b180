import { ApiClient, type Query } from '../../../backend/ApiClient';
import { isRefusal } from '../../../backend/ApiError';
import { LoadedPages, type Page } from '../../../backend/LoadedPages';
import { needInTime } from '../../../backend/needInTime';
import { numberedPages, PAGE_SIZE } from '../../../backend/numberedPages';
import type { Container } from '../../../core/Container';
import { fieldsOf, numberOf, readRows, textOf } from '../../../core/values/fieldReaders';
import { currentLocaleTag } from '../../../widgets/format/currentLocaleTag';
import { type Category, readCategory } from './Category';
import { type CategoryWithItems, readFeature } from './CategoryWithItems';
import { type MarketplaceBanner, readBanner } from './MarketplaceBanner';
import { type PhysicalShop, readPhysicalShop } from './PhysicalShop';

/** What the shop shows first: of everything, or of one super-category. */
const WINDOWS = {
  PROMOTIONS: ['/products/promos', '/products/promo/super-category/'],
  NEWS: ['/products/news', '/products/newBrand/super-category/'],
  BEST_SELLING: ['/products/top-ventes', '/products/top-ventes-by-superCategory/'],
} as const;

const MATCHES_AT_ONCE = 50;
/** For so many. A large category has many such pages. */
const PAGE_MS = 15_000;

export type ShopWindow = keyof typeof WINDOWS;

/** Some products side by side, and the way to all of them. */
export interface ShopSection {
  window: ShopWindow;
  /** Absent for the window of the whole shop. */
  superCategoryId: number | undefined;
  products: LoadedPages<PhysicalShop>;
}

export function isShopWindow(name: string | undefined): name is ShopWindow {
  return name !== undefined && Object.hasOwn(WINDOWS, name);
}

/** What there is to buy. All calls of the shop begin with "/market". */
export class MarketplaceService {
  #configs = new Map<string, Promise<string | undefined>>();

  static make(it: Container): MarketplaceService {
    return new MarketplaceService(it.get(ApiClient));
  }

  constructor(private readonly api: ApiClient) {}

  async getSuperCategories(): Promise<readonly Category[]> {
    return readRows(await this.#get('/super-categories/all'), readCategory);
  }

  async getCategoriesBySuperCategory(id: number): Promise<readonly Category[]> {
    return readRows(await this.#get(`/categories/by-super-category/${id}`), readCategory);
  }

  async getBanners({ id, type }: Category): Promise<readonly MarketplaceBanner[]> {
    const answer =
      type === 'ALL'
        ? await this.#get('/images-sliders/all-client', { page: 0, size: 8 })
        : await this.#get(`/sliders-by-superCategory/${id}`);
    return readRows(answer, readBanner);
  }

  /** Nothing is fetched before the list is loaded. */
  sectionOf(window: ShopWindow, superCategoryId?: number): ShopSection {
    const [ofAll, ofOne] = WINDOWS[window];
    const path = superCategoryId === undefined ? ofAll : ofOne + superCategoryId;
    return { window, superCategoryId, products: this.#pagesOf(path) };
  }

  #pagesOf(path: string): LoadedPages<PhysicalShop> {
    return new LoadedPages(
      numberedPages((page) => this.#get(path, { page, size: PAGE_SIZE }), readPhysicalShop),
    );
  }

  getProductsByCategory(id: number): Promise<readonly PhysicalShop[]> {
    return this.#products(`/products/byCategory/${id}`);
  }

  getProductsBySuperCategory(id: number): Promise<readonly PhysicalShop[]> {
    return this.#products(`/products/bySuperCategory/${id}`);
  }

  searchProductsByName(name: string): Promise<readonly PhysicalShop[]> {
    return this.#products('/products/search-by-name', { name });
  }

  async getProductById(id: number): Promise<PhysicalShop> {
    const product = readPhysicalShop(fieldsOf(await this.#get(`/products/product/${id}`)));
    if (!product) throw new TypeError(`Product ${id} can't be read`);
    return product;
  }

  /** How many are left. */
  async getProductStock(id: number): Promise<number> {
    const stock = numberOf(await this.#get(`/products/getStock/${id}`));
    if (stock === undefined) throw new TypeError(`Nobody knows how many of product ${id} are left`);
    return stock;
  }

  /** What the variants of a product differ in. Most come in one kind only: no answer says so, a refusal, or no values. */
  async loadFeatures(id: number): Promise<readonly CategoryWithItems[]> {
    try {
      const rows = readRows((await this.#get(`/products/features/${id}`)) || [], (row) => row);
      return rows.flatMap((row) => readFeature(row) ?? []);
    } catch (error) {
      if (isRefusal(error)) return [];
      throw error;
    }
  }

  /**
   * Looks for what has all these features in a category: variants of one thing, and other things too. Asks on until the
   * wanted one is among them, or nothing more comes. Called again after a failure, it goes on from there.
   */
  searchByFeatures(
    categoryId: number | undefined,
    choices: Readonly<Record<string, string>>,
    isWanted: (product: PhysicalShop) => boolean,
  ): () => Promise<readonly PhysicalShop[]> {
    const features = Object.entries(choices).map(([label, value]) => ({ label, value }));
    const fetchPage = numberedPages(
      (page) =>
        this.api.postJson('/market/products/do-filter-product', {
          categoryId,
          page,
          size: MATCHES_AT_ONCE,
          features,
        }),
      readPhysicalShop,
      MATCHES_AT_ONCE,
    );
    const pages: Page<PhysicalShop>[] = [];
    return async () => {
      for (let page = 0; ; page++) {
        pages[page] ??= await needInTime(fetchPage(page), PAGE_MS);
        const { rows, isLast } = pages[page]!;
        if (isLast || rows.some(isWanted)) return pages.flatMap((each) => each.rows);
      }
    };
  }

  /**
   * A text that the operator has set for the shop, such as its terms. Each is fetched once a run and language; one that is
   * missing is asked for again.
   */
  getMarketplaceConfigValue(key: string): Promise<string | undefined> {
    const name = `${key} ${currentLocaleTag()}`;
    const known = this.#configs.get(name) ?? this.#fetchConfig(key);
    this.#configs.set(name, known);
    const forget = () => this.#configs.delete(name);
    known.then((text) => text ?? forget(), forget);
    return known;
  }

  async #fetchConfig(key: string): Promise<string | undefined> {
    return textOf(fieldsOf(await this.#get('/configuration/getValue', { key })).value);
  }

  async #products(path: string, query?: Query): Promise<readonly PhysicalShop[]> {
    return readRows(await this.#get(path, query), readPhysicalShop);
  }

  #get(path: string, query?: Query): Promise<unknown> {
    return this.api.getJson(`/market${path}`, { query });
  }
}
