import { computed, signal } from '@preact/signals';
import { ApiClient } from '../../../backend/ApiClient';
import { Loaded } from '../../../backend/Loaded';
import { needInTime } from '../../../backend/needInTime';
import { trackEvent } from '../../../backend/tracking';
import type { Container } from '../../../core/Container';
import type { PageProps } from '../../../core/navigation/route';
import { inTime } from '../../../core/values/inTime';
import { whenTrue } from '../../../core/whenTrue';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { Cart } from '../cart/Cart';
import type { CategoryWithItems } from '../products/CategoryWithItems';
import { MarketplaceService } from '../products/MarketplaceService';
import type { PhysicalShop } from '../products/PhysicalShop';
import { OpenedProduct } from './OpenedProduct';

const FEATURES_MS = 15_000;
/** Sizes that have failed to come once are not worth the same patience again. */
const RETRY_MS = 5000;
/** So long the description, which is known, waits for the sizes and colours above it. */
const TEXT_WAITS_MS = 3000;

type Choices = Readonly<Record<string, string>>;

interface Matches {
  /** All that has the chosen features. */
  products: readonly PhysicalShop[];
  /** What is bought from now on. */
  chosen: PhysicalShop | undefined;
}

/** A thing for the cart, in the size and the colour that the customer chooses. */
export class ProductStore {
  readonly opened: OpenedProduct;
  readonly matches = new Loaded<Matches>(() => this.#findMatches());
  /** What is bought: the variant that the customer has chosen, in place of the one that the page was opened with. */
  readonly product = computed(() => this.matches.value?.chosen ?? this.opened.product);
  readonly features = new Loaded<readonly CategoryWithItems[]>(async () => {
    const product = this.product.peek();
    return product ? needInTime(this.#market.loadFeatures(product.id), FEATURES_MS) : [];
  });
  /** The description is being read by now: sizes and colours find their place beneath it. */
  readonly isTextFirst = signal(false);
  readonly choices = signal<Choices>({});
  /** What the customer has to choose before this can be bought: a shirt in no size is nobody's. */
  readonly #open = computed(() =>
    (this.features.value ?? [])
      .filter(({ label, values }) => values.length > 1 && !this.choices.value[label])
      .map(({ label }) => label),
  );
  /** Sizes may differ in price: only the back end knows, and only of the chosen one. */
  readonly isPriceOpen = computed(
    () => this.#open.value.length > 0 || this.matches.isLoading || this.matches.problem !== undefined,
  );
  readonly #hasTried = signal(false);
  /** Those of them that were forgotten. */
  readonly forgotten = computed(() => (this.#hasTried.value ? this.#open.value : []));
  /** Where this product doesn't come as chosen: what does. */
  readonly others = computed(() => {
    const { value, isLoading, problem } = this.matches;
    const isSettled = value !== undefined && !isLoading && !problem;
    const isHere = value?.products.some(({ id }) => id === value.chosen?.id);
    return isSettled && !isHere ? value.products : undefined;
  });
  readonly #soldOutId = signal<number | undefined>(undefined);
  readonly canAdd = computed(() => {
    const { isLoading, problem } = this.matches;
    const isSoldOut = this.product.value?.id === this.#soldOutId.value;
    return Boolean(this.product.value && !isLoading && !problem && !this.others.value && !isSoldOut);
  });
  #search: { choices: Choices; goOn: () => Promise<readonly PhysicalShop[]> } | undefined;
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
    return this.opened.load(async ({ name }) => {
      trackEvent('show_physical_product_details', { content_name: name });
      const features = this.features.load();
      await inTime(features, TEXT_WAITS_MS);
      this.isTextFirst.value = !this.features.value;
      await features;
    });
  }

  async choose(label: string, value: string): Promise<void> {
    const choices = this.choices.peek();
    if (choices[label] !== value) this.choices.value = { ...choices, [label]: value };
    await this.matches.load();
  }

  /** Another thing, which comes as chosen. */
  async changeTo(other: PhysicalShop): Promise<void> {
    this.matches.hold({ products: [other], chosen: other });
    await this.features.load();
  }

  async addToCart(): Promise<void> {
    const product = this.product.peek();
    if (!product || !this.canAdd.peek() || !(await this.#isChosen())) return;
    const hasMore = await this.container.get(Cart).add(product);
    if (!hasMore) this.#soldOutId.value = product.id;
  }

  /** Goes on where the last try for the same choice has ended. */
  async #findMatches(): Promise<Matches> {
    const choices = this.choices.peek();
    if (this.#search?.choices !== choices) this.#search = { choices, goOn: this.#searchFor(choices) };
    const products = await this.#search.goOn();
    const chosen = this.product.peek();
    if (products.some(({ id }) => id === chosen?.id)) return { products, chosen };
    const variants = products.filter(({ name }) => name === chosen?.name);
    // As long as no colour is chosen, it stays the one in sight.
    const variant = variants.find(({ image }) => image === chosen?.image) ?? variants[0];
    return { products, chosen: variant ?? chosen };
  }

  /** While a colour is open, several variants fit: the one in sight is the one that is meant. */
  #searchFor(choices: Choices): () => Promise<readonly PhysicalShop[]> {
    const { categoryId, name, image } = this.product.peek() ?? {};
    const isOnlyOne = !this.#open.peek().length;
    return this.#market.searchByFeatures(
      categoryId,
      choices,
      (other) => other.name === name && (isOnlyOne || other.image === image),
    );
  }

  /** Most things come in one kind only: where nobody could tell, a thing is sold as it stands in the list. */
  async #isChosen(): Promise<boolean> {
    if (!this.features.value) await whileWaiting(() => this.#askForFeatures());
    this.#hasTried.value = true;
    return !this.#open.peek().length;
  }

  /** What is on its way may hold sizes, however slow it is. */
  async #askForFeatures(): Promise<void> {
    const { isLoading, problem } = this.features;
    if (!isLoading) void this.features.load();
    const answer = whenTrue(() => !this.features.isLoading);
    await (problem ? inTime(answer, RETRY_MS) : answer);
  }
}
