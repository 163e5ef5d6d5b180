import { computed, signal } from '@preact/signals';
import { ApiError } from '../../../backend/ApiError';
import { Loaded } from '../../../backend/Loaded';
import { trackEvent } from '../../../backend/tracking';
import type { Container } from '../../../core/Container';
import type { PageProps } from '../../../core/navigation/route';
import { translate } from '../../../core/translations/translate';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { Cart } from '../cart/Cart';
import type { CategoryWithItems } from '../products/CategoryWithItems';
import { MarketplaceService } from '../products/MarketplaceService';
import type { PhysicalShop } from '../products/PhysicalShop';
import { OpenedProduct } from './OpenedProduct';

/** A thing for the cart, in the size and the colour that the customer chooses. */
export class ProductStore {
  readonly opened: OpenedProduct;
  readonly features = new Loaded<readonly CategoryWithItems[]>(async () => {
    const { product } = this.opened;
    return product ? this.#market.loadFeatures(product.id) : [];
  });
  readonly choices = signal<Readonly<Record<string, string>>>({});
  /** What the customer has to choose before this can be bought: a shirt in no size is nobody's. */
  readonly #open = computed(() =>
    (this.features.value ?? [])
      .filter(({ label, values }) => values.length > 1 && !this.choices.value[label])
      .map(({ label }) => label),
  );
  /** Sizes may differ in price: only the back end knows, and only of the chosen one. */
  readonly isPriceOpen = computed(() => this.#open.value.length > 0);
  readonly #hasTried = signal(false);
  /** Those of them that were forgotten. */
  readonly forgotten = computed(() => (this.#hasTried.value ? this.#open.value : []));
  /** What has the chosen features. Until that is known, what was shown before stays in sight. */
  readonly variant = new Loaded(() => this.#findVariant());
  readonly product = computed(() => this.variant.value ?? this.opened.product);
  readonly #soldOutId = signal<number | undefined>(undefined);
  readonly canAdd = computed(() => {
    const { isLoading, problem } = this.variant;
    const isSoldOut = this.product.value?.id === this.#soldOutId.value;
    return this.product.value !== undefined && !isLoading && !problem && !isSoldOut;
  });
  readonly #market: MarketplaceService;

  constructor(
    private readonly container: Container,
    props: PageProps,
  ) {
    this.#market = container.get(MarketplaceService);
    this.opened = new OpenedProduct(container, props);
  }

  async start(): Promise<void> {
    const product = await this.opened.load();
    if (!product) return;
    trackEvent('show_physical_product_details', { content_name: product.name });
    await this.features.load();
  }

  choose(label: string, value: string): void {
    this.choices.value = { ...this.choices.peek(), [label]: value };
    void this.variant.load();
  }

  async addToCart(): Promise<void> {
    const product = this.product.peek();
    if (!product || !this.canAdd.peek() || !(await this.#isChosen())) return;
    const hasMore = await this.container.get(Cart).add(product);
    if (!hasMore) this.#soldOutId.value = product.id;
  }

  async #isChosen(): Promise<boolean> {
    if (!this.features.value) await whileWaiting(() => this.features.load());
    if (this.features.problem) showErrorToast(this.features.problem);
    this.#hasTried.value = true;
    return !this.features.problem && !this.#open.peek().length;
  }

  async #findVariant(): Promise<PhysicalShop> {
    const categoryId = this.product.peek()?.categoryId;
    const found = await this.#market.findProductByFeatures(categoryId, this.choices.peek());
    if (!found) throw new ApiError(translate('MARKETPLACE.NO_SUCH_VARIANT'), 404);
    return found;
  }
}
