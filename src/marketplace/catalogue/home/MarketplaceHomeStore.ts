import { computed, signal } from '@preact/signals';
import { Loaded } from '../../../backend/Loaded';
import type { Container } from '../../../core/Container';
import { Cart } from '../cart/Cart';
import { type Category, discoveredCategory } from '../products/Category';
import { MarketplaceService } from '../products/MarketplaceService';
import { Showcase } from './Showcase';

/** Which super-category the shop's home shows. */
export class MarketplaceHomeStore {
  readonly superCategories: Loaded<readonly Category[]>;
  /** Nothing while a link's own super-category has yet to be found. */
  readonly showcase = signal<Showcase | undefined>(undefined);
  readonly selectedId = computed(() => this.showcase.value?.superCategory.id);
  readonly #market: MarketplaceService;
  readonly #cart: Cart;
  #showcases = new Map<number, Showcase>();

  /** `wantedLabel` names the super-category to begin with. */
  constructor(
    container: Container,
    private readonly wantedLabel: string | undefined,
  ) {
    this.#market = container.get(MarketplaceService);
    this.#cart = container.get(Cart);
    this.superCategories = new Loaded(() => this.#market.getSuperCategories());
    if (!wantedLabel) this.select(discoveredCategory());
  }

  async start(): Promise<void> {
    // It may have changed on another phone. The first time, its button asks for it.
    if (this.#cart.lines.value) void this.#cart.lines.load();
    await this.superCategories.load();
    const wanted = this.superCategories.value?.find(
      ({ label }) => label?.toLowerCase() === this.wantedLabel?.toLowerCase(),
    );
    if (!this.showcase.value) this.select(wanted ?? discoveredCategory());
  }

  /** What has been looked at before shows at once. */
  select(superCategory: Category): void {
    const known = this.#showcases.get(superCategory.id);
    this.showcase.value = known ?? new Showcase(this.#market, superCategory);
    if (known) return;
    this.#showcases.set(superCategory.id, this.showcase.value);
    void this.showcase.value.load();
  }

  async refresh(): Promise<void> {
    await Promise.all([this.superCategories.load(), this.showcase.value?.load(), this.#cart.lines.load()]);
  }
}
