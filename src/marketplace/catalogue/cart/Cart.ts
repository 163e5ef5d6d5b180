import { computed, signal } from '@preact/signals';
import { ApiClient } from '../../../backend/ApiClient';
import { isOpenEnd } from '../../../backend/ApiError';
import { acceptedAnswer } from '../../../backend/acceptedAnswer';
import { Loaded } from '../../../backend/Loaded';
import { needInTime } from '../../../backend/needInTime';
import { reasonOf } from '../../../backend/reasonOf';
import type { Container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { inTime } from '../../../core/values/inTime';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { showSuccessToast } from '../../../widgets/toasts/showSuccessToast';
import { showWarningToast } from '../../../widgets/toasts/showWarningToast';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { changeListed } from '../changeListed';
import { MarketplaceClient } from '../MarketplaceClient';
import { MarketplaceService } from '../products/MarketplaceService';
import type { PhysicalShop } from '../products/PhysicalShop';
import { readOwnRows } from '../readOwnRows';
import { cartArticleCount, cartTotal, type OrderItem, readOrderItem } from './OrderItem';

const PATH = '/market/client-card';
/** A wait card lies over the page: what is only asked before a change is given up in time, and nothing is lost. */
const PATIENCE_MS = 10_000;
/** Whoever adds one so soon after a try without an answer still means that one. */
const TRIES_AGAIN_MS = 2 * 60_000;

type Listed = Parameters<typeof changeListed>[2];
/** There the cart is a number in a corner. */
const FROM_ITS_PAGE: Listed = { isInSight: false };

/** What the customer is about to order. It lies with the back end; all pages of the shop show this one copy of it. */
export class Cart {
  readonly lines = new Loaded<readonly OrderItem[]>(
    async () => {
      // Whoever is new has no cart before the shop has met them; all others need not wait for that.
      await inTime(this.client.check());
      return readOwnRows(await this.api.getJson(PATH), readOrderItem);
    },
    (error) => reasonOf(error, 'MARKETPLACE', 'MARKETPLACE.CART_UNREADABLE'),
  );
  /** What the back end has taken in since it last gave that list: the next one holds it. */
  readonly #added = signal({ since: this.lines.value, count: 0 });
  readonly #newCount = computed(() =>
    this.#added.value.since === this.lines.value ? this.#added.value.count : 0,
  );
  readonly cartCounter = computed(() => cartArticleCount(this.lines.value ?? []) + this.#newCount.value);
  /** There is more in it than the list shows, which is on its way, or can't be read just now. */
  readonly isBehind = computed(() => this.#newCount.value > 0);
  /** Nothing while a price is open. */
  readonly total = computed(() => cartTotal(this.lines.value ?? []));

  /** How many of a product there are once the last try has worked, while nobody has said so. */
  #openTry: { id: number; quantity: number; until: number } | undefined;

  static make(it: Container): Cart {
    return new Cart(
      it.get(ApiClient),
      it.get(StoreData),
      it.get(MarketplaceClient),
      it.get(MarketplaceService),
    );
  }

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
    private readonly client: MarketplaceClient,
    private readonly market: MarketplaceService,
  ) {
    storeData.onLineEnd(() => {
      this.lines.forget();
      this.#openTry = undefined;
    });
  }

  /** Adds one of a product. Answers whether there may be more to add. */
  async add(product: PhysicalShop): Promise<boolean> {
    let hasMore = true;
    await tryChange(async () => {
      // It may have been changed on another phone since it was last read.
      const [stock] = await Promise.all([
        this.#findStock(product),
        needInTime(this.lines.load(), PATIENCE_MS),
      ]);
      if (this.lines.problem) return showErrorToast(this.lines.problem);
      const line = this.lines.value?.find((each) => each.product.id === product.id);
      const isThere = line !== undefined && this.#hasJustGotIn(line);
      const quantity = (line?.quantity ?? 0) + (isThere ? 0 : 1);
      if (stock < quantity) tellSoldOut();
      else {
        if (isThere) this.#openTry = undefined;
        else await this.#addOne(product, line);
        showSuccessToast(translate('MARKETPLACE.ADDCART_SUCCES'));
      }
      hasMore = stock > quantity;
    });
    return hasMore;
  }

  async increment(line: OrderItem): Promise<void> {
    await tryChange(async () => {
      const stock = await this.#findStock(line.product);
      if (stock > line.quantity) await this.#update(line, line.quantity + 1);
      else tellSoldOut();
    });
  }

  /** The last one stays: who wants none removes the line. */
  async decrement(line: OrderItem): Promise<void> {
    if (line.quantity > 1) await tryChange(() => this.#update(line, line.quantity - 1));
  }

  async remove(line: OrderItem): Promise<void> {
    await tryChange(async () => {
      const path = `${PATH}/delete/${line.id}`;
      await this.#change(
        async () => checkChanged(await this.api.getJson(path, { onlyOnce: 'UNTIL_LISTED' })),
        (lines) => lines.every(({ id }) => id !== line.id),
      );
      showSuccessToast(translate('MARKETPLACE.DELETE_CART_PRODUCT'));
    });
  }

  #addOne(product: PhysicalShop, line: OrderItem | undefined): Promise<void> {
    const quantity = (line?.quantity ?? 0) + 1;
    this.#openTry = { id: product.id, quantity, until: Date.now() + TRIES_AGAIN_MS };
    return line ? this.#update(line, quantity, FROM_ITS_PAGE) : this.#addLine(product);
  }

  /** The try before this one had no answer, but it has worked. */
  #hasJustGotIn({ product, quantity }: OrderItem): boolean {
    const last = this.#openTry;
    return last?.id === product.id && last.quantity === quantity && Date.now() < last.until;
  }

  #findStock({ id }: PhysicalShop): Promise<number> {
    return needInTime(this.market.getProductStock(id), PATIENCE_MS);
  }

  #update(line: OrderItem, quantity: number, listed?: Listed): Promise<void> {
    return this.#change(
      async () => checkChanged(await this.api.getJson(`${PATH}/update/${line.id}/${quantity}`)),
      (lines) => lines.some((each) => each.id === line.id && each.quantity === quantity),
      listed,
    );
  }

  #addLine({ id }: PhysicalShop): Promise<void> {
    const { ownNumber: msisdn } = this.storeData;
    const order = { quantity: '1', productId: String(id), msisdn };
    return this.#change(
      async () =>
        checkChanged((await this.api.postJson(`${PATH}/add`, order, { onlyOnce: 'UNTIL_LISTED' })) ?? ''),
      (lines) => lines.some(({ product }) => product.id === id),
      FROM_ITS_PAGE,
    );
  }

  /** Where only the answer was lost, the cart says so: whoever tried again would order one more. */
  async #change(
    change: () => Promise<unknown>,
    isDone: (lines: readonly OrderItem[]) => boolean,
    listed?: Listed,
  ): Promise<void> {
    try {
      const changeCounted = async () => {
        await change();
        if (listed === FROM_ITS_PAGE)
          this.#added.value = { since: this.lines.value, count: this.#newCount.value + 1 };
      };
      await changeListed(changeCounted, () => this.lines.load(), listed);
    } catch (error) {
      if (!isOpenEnd(error) || !isDone(this.lines.value ?? [])) throw error;
    }
    this.#openTry = undefined;
  }
}

/** "null" in place of an answer: nothing was changed. */
function checkChanged(answer: unknown): void {
  if (answer === null) throw new TypeError('The cart was not changed');
  acceptedAnswer(answer, { mayBeEmpty: true });
}

async function tryChange(work: () => Promise<unknown>): Promise<void> {
  try {
    await whileWaiting(work);
  } catch (error) {
    showErrorToast(reasonOf(error, 'MARKETPLACE', 'MARKETPLACE.CART_NOT_CHANGED'));
  }
}

function tellSoldOut(): void {
  showWarningToast(translate('MARKETPLACE.NO_STOCK_MATCH'));
}
