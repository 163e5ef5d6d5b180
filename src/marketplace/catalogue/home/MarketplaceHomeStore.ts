import { computed, signal } from '@preact/signals';
import { Loaded } from '../../../backend/Loaded';
import type { Container } from '../../../core/Container';
import { inTime } from '../../../core/values/inTime';
import { Cart } from '../cart/Cart';
import { MarketplaceClient } from '../MarketplaceClient';
import { type Category, discoveredCategory } from '../products/Category';
import { MarketplaceService } from '../products/MarketplaceService';
import { Showcase } from './Showcase';

/** A link to one department must not keep the whole shop closed. */
const PATIENCE_MS = 5000;

/** Which super-category the shop's home shows. */
export class MarketplaceHomeStore {
  readonly superCategories: Loaded<readonly Category[]>;
  /** Nothing while a link's own super-category has yet to be found. */
  readonly showcase = signal<Showcase | undefined>(undefined);
  readonly selectedId = computed(() => this.showcase.value?.superCategory.id);
  readonly #market: MarketplaceService;
  readonly #cart: Cart;
  readonly #client: MarketplaceClient;
  #showcases = new Map<number, Showcase>();
  #wantedLabel: string | undefined;

  /** `wantedLabel` names the super-category to begin with, as soon as it can be had. */
  constructor(container: Container, wantedLabel: string | undefined) {
    this.#market = container.get(MarketplaceService);
    this.#cart = container.get(Cart);
    this.#client = container.get(MarketplaceClient);
    this.superCategories = new Loaded(() => this.#market.getSuperCategories());
    this.#wantedLabel = wantedLabel;
    if (!wantedLabel) this.#show(discoveredCategory());
  }

  async start(): Promise<void> {
    // Whoever has begun to deliver for the shop finds the deliveries in its menu from now on.
    void this.#client.introduce();
    // It may have changed on another phone. The first time, its button asks for it.
    if (this.#cart.lines.value) void this.#cart.lines.load();
    await this.findSuperCategories();
  }

  select(superCategory: Category): void {
    this.#wantedLabel = undefined;
    this.#show(superCategory);
  }

  async refresh(): Promise<void> {
    await Promise.all([this.findSuperCategories(), this.showcase.value?.load(), this.#cart.lines.load()]);
  }

  async findSuperCategories(): Promise<void> {
    const found = this.superCategories.load().then(() => this.#showWanted());
    await inTime(found, PATIENCE_MS);
    if (!this.showcase.value) this.#show(discoveredCategory());
  }

  /** Also when the departments come late, unless the customer has chosen one meanwhile. */
  #showWanted(): void {
    const wantedLabel = this.#wantedLabel?.toLowerCase();
    const wanted =
      wantedLabel && this.superCategories.value?.find(({ label }) => label?.toLowerCase() === wantedLabel);
    if (wanted) this.select(wanted);
  }

  /** What has been looked at before shows at once. */
  #show(superCategory: Category): void {
    const known = this.#showcases.get(superCategory.id);
    this.showcase.value = known ?? new Showcase(this.#market, superCategory);
    if (known) return;
    this.#showcases.set(superCategory.id, this.showcase.value);
    void this.showcase.value.load();
  }
}
