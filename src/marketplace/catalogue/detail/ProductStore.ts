import { computed, signal } from '@preact/signals';
import { ApiClient } from '../../../backend/ApiClient';
import { Loaded } from '../../../backend/Loaded';
import { needInTime } from '../../../backend/needInTime';
import { trackEvent } from '../../../backend/tracking';
import type { Container } from '../../../core/Container';
import type { PageProps } from '../../../core/navigation/route';
import { inTime } from '../../../core/values/inTime';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { Cart } from '../cart/Cart';
import type { CategoryWithItems } from '../products/CategoryWithItems';
import { MarketplaceService } from '../products/MarketplaceService';
import type { PhysicalShop } from '../products/PhysicalShop';
import { OpenedProduct } from './OpenedProduct';

/** Until the sizes and colours are here, or nobody waits for them any longer, the description is held back. */
const PATIENCE_MS = 15_000;
const RETRY_MS = 5000;

/** A thing for the cart, in the size and the colour that the customer chooses. */
export class ProductStore {
  readonly opened: OpenedProduct;
  /** What is bought: the variant that the customer has chosen, in place of the one that the page was opened with. */
  readonly #chosen = signal<PhysicalShop | undefined>(undefined);
  readonly product = computed(() => this.#chosen.value ?? this.opened.product);
  readonly features = new Loaded<readonly CategoryWithItems[]>(async () => {
    const product = this.product.peek();
    return product ? needInTime(this.#market.loadFeatures(product.id), PATIENCE_MS) : [];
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
  /** All that has the chosen features. */
  readonly matches = new Loaded(() => needInTime(this.#findMatches(), PATIENCE_MS));
  /** Where this product doesn't come as chosen: what does. */
  readonly others = computed(() => {
    const { value, isLoading, problem } = this.matches;
    const isSettled = value !== undefined && !isLoading && !problem;
    return isSettled && value.every(({ id }) => id !== this.product.value?.id) ? value : undefined;
  });
  readonly #soldOutId = signal<number | undefined>(undefined);
  readonly canAdd = computed(() => {
    const { isLoading, problem } = this.matches;
    const isSoldOut = this.product.value?.id === this.#soldOutId.value;
    return Boolean(this.product.value && !isLoading && !problem && !this.others.value && !isSoldOut);
  });
  readonly #market: MarketplaceService;

  constructor(
    private readonly container: Container,
    props: PageProps,
  ) {
    this.#market = container.get(MarketplaceService);
    this.opened = new OpenedProduct(container, props);
  }

  start(): Promise<void> {
    this.container.get(ApiClient).openWayAhead();
    return this.opened.load(({ name }) => {
      trackEvent('show_physical_product_details', { content_name: name });
      return this.features.load();
    });
  }

  async choose(label: string, value: string): Promise<void> {
    this.choices.value = { ...this.choices.peek(), [label]: value };
    await this.findChosen();
  }

  async findChosen(): Promise<void> {
    await this.matches.load();
    const { name, image } = this.product.peek() ?? {};
    const variants = this.others.peek()?.filter((other) => other.name === name) ?? [];
    // As long as no colour is chosen, it stays the one in sight.
    const variant = variants.find((other) => other.image === image) ?? variants[0];
    if (variant) this.#chosen.value = variant;
  }

  /** Another thing, which comes as chosen. */
  async changeTo(other: PhysicalShop): Promise<void> {
    this.#chosen.value = other;
    await this.features.load();
  }

  async addToCart(): Promise<void> {
    const product = this.product.peek();
    if (!product || !this.canAdd.peek() || !(await this.#isChosen())) return;
    const hasMore = await this.container.get(Cart).add(product);
    if (!hasMore) this.#soldOutId.value = product.id;
  }

  /** While a colour is open, several variants fit: the one in sight is the one that is meant. */
  #findMatches(): Promise<readonly PhysicalShop[]> {
    const { categoryId, name, image } = this.product.peek() ?? {};
    const isOnlyOne = !this.#open.peek().length;
    return this.#market.findProductsByFeatures(
      categoryId,
      this.choices.peek(),
      (other) => other.name === name && (isOnlyOne || other.image === image),
    );
  }

  /** Most things come in one kind only: while nobody can tell, a thing is sold as it stands in the list. */
  async #isChosen(): Promise<boolean> {
    if (!this.features.value) await whileWaiting(() => inTime(this.features.load(), RETRY_MS));
    this.#hasTried.value = true;
    return !this.#open.peek().length;
  }
}
