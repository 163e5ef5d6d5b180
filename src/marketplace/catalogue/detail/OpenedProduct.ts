import { signal } from '@preact/signals';
import { Loaded } from '../../../backend/Loaded';
import type { Container } from '../../../core/Container';
import { readRouteId } from '../../../core/navigation/readRouteId';
import type { PageProps } from '../../../core/navigation/route';
import { inTime } from '../../../core/values/inTime';
import { FavoriteProducts } from '../favorites/FavoriteProducts';
import { MarketplaceService, type ShopSection } from '../products/MarketplaceService';
import type { PhysicalShop } from '../products/PhysicalShop';

/** Then each of the lists beside a product keeps its place, and comes by itself. */
const PATIENCE_MS = 5000;

/** The product that a page is about, and what the shop has beside it. */
export class OpenedProduct {
  /** One product, or none. */
  readonly found: Loaded<readonly PhysicalShop[]>;
  readonly related = signal<readonly ShopSection[]>([]);
  readonly #market: MarketplaceService;

  /** The list before the page hands its product over; after a reload, or from a shared link, there is only an id. */
  constructor(
    private readonly container: Container,
    { params, data }: PageProps,
    find = (id: number) => this.#market.getProductById(id),
  ) {
    const id = readRouteId(params.id);
    this.#market = container.get(MarketplaceService);
    this.found = new Loaded<readonly PhysicalShop[]>(async () => (id === undefined ? [] : [await find(id)]));
    if (data) this.found.hold([data as PhysicalShop]);
  }

  get product(): PhysicalShop | undefined {
    return this.found.value?.[0];
  }

  /** Finds the product, and then what `loadDetails` tells of it. */
  async load(loadDetails: (product: PhysicalShop) => Promise<void>): Promise<void> {
    if (!this.product) await this.found.load();
    const { product } = this;
    if (!product) return;
    const details = loadDetails(product);
    this.#lookAround(product, details);
    await details;
  }

  #lookAround({ superCategoryId: id }: PhysicalShop, details: Promise<void>): void {
    const { list } = this.container.get(FavoriteProducts);
    if (!list.value) void list.load();
    if (id !== undefined) void this.#findRelated(id, details);
  }

  /** They come together, and after the details above them: one after the other they would push each other down. */
  async #findRelated(id: number, details: Promise<void>): Promise<void> {
    const related = (['PROMOTIONS', 'NEWS'] as const).map((window) => this.#market.sectionOf(window, id));
    await inTime(Promise.all(related.map(({ products }) => products.load())), PATIENCE_MS);
    await details;
    this.related.value = related;
  }
}
