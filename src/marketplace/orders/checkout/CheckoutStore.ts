import { signal } from '@preact/signals';
import { ApiClient } from '../../../backend/ApiClient';
import { isPlainNo } from '../../../backend/acceptedAnswer';
import { needInTime } from '../../../backend/needInTime';
import { reasonOf } from '../../../backend/reasonOf';
import { unlessRefused } from '../../../backend/unlessRefused';
import type { Container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { isPaymentUnderWay } from '../../../core/paymentUnderWay';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { fieldsOf, numberOf } from '../../../core/values/fieldReaders';
import type { PaymentEnd } from '../../../payment/Payment';
import { pay } from '../../../payment/pay';
import type { GeoPoint } from '../../../platform/position';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { showWarningToast } from '../../../widgets/toasts/showWarningToast';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { Cart } from '../../catalogue/cart/Cart';
import { MarketplaceClient } from '../../catalogue/MarketplaceClient';
import type { DeliveryPlace } from '../books/DeliveryAddress';
import { PlaceSearch } from '../places/PlaceSearch';
import type { CartOrder, Delivery } from './CartOrder';
import { CollectPointChoice } from './CollectPointChoice';
import { ContactChoice } from './ContactChoice';
import { orderPayment } from './orderPayment';
import { PlaceChoice } from './PlaceChoice';

/**
 * Without an answer by then nothing is ordered: the customer may have typed the PIN already. Each of them has its own
 * time, since on a slow line three in a row take long.
 */
const PATIENCE_MS = 10_000;

type Price = Pick<CartOrder, 'amount' | 'fees' | 'lines'>;

/** What is left to decide before the cart is ordered: who brings it where, or where it is fetched. */
export class CheckoutStore {
  readonly mode = signal<Delivery['mode']>('LIVRAISON');
  /** Of a delivery: first the place, then whom to call there. */
  readonly step = signal<0 | 1>(0);
  readonly place: PlaceChoice;
  readonly contact: ContactChoice;
  readonly collectPoint: CollectPointChoice;
  readonly #cart: Cart;

  constructor(
    private readonly container: Container,
    /** From then on there is nothing left to decide here. */
    private readonly onOrdered: () => void,
  ) {
    this.place = new PlaceChoice(container);
    this.contact = new ContactChoice(container);
    this.collectPoint = new CollectPointChoice(container);
    this.#cart = container.get(Cart);
  }

  /** Without a cart nobody shall choose all that follows. */
  start(): Promise<void> {
    return this.#cart.lines.load();
  }

  /** An order whose end nobody knows may have emptied it. Beneath the receipt nothing changes. */
  get isCartEmpty(): boolean {
    const { lines, isBehind } = this.#cart;
    return lines.value?.length === 0 && !isBehind.value && !isPaymentUnderWay.value;
  }

  changeMode(mode: Delivery['mode']): void {
    this.mode.value = mode;
    if (mode === 'LIVRAISON') this.collectPoint.choose(undefined);
  }

  /** Who has begun with a place finishes that first. */
  get mayOpenContact(): boolean {
    return !this.place.kind.value || this.place.chosen !== undefined;
  }

  get hasStepBack(): boolean {
    return this.mode.value === 'LIVRAISON' && this.step.value === 1;
  }

  goBack(): void {
    this.step.value = 0;
  }

  /** Nothing while something is missing. */
  get delivery(): Delivery<DeliveryPlace> | undefined {
    const { ownNumber, chosen: msisdn } = this.contact;
    if (this.mode.value === 'AGENCE') {
      const point = this.collectPoint.chosen;
      return point && { mode: 'AGENCE', point, msisdn: ownNumber };
    }
    const place = this.place.chosen;
    return place && msisdn ? { mode: 'LIVRAISON', place, msisdn } : undefined;
  }

  /** `leave` closes the checkout, and so many pages beneath it. */
  async placeOrder(leave: (others: number) => void): Promise<PaymentEnd> {
    const wanted = this.delivery;
    const delivery = wanted && (await this.#locate(wanted));
    if (!delivery) {
      this.step.value = 0;
      showWarningToast(translate(wanted ? 'MARKETPLACE.ADDRESS_UNKNOWN' : 'MARKETPLACE.ADDRESS_MISSING'));
      return 'cancelled';
    }
    const price = await this.#findPrice(delivery);
    if (typeof price === 'string') {
      showErrorToast(price);
      return 'cancelled';
    }
    const agreed = this.#contentAt(price);
    let isTurnedDown = false;
    const end = await pay({
      ...orderPayment({ delivery, ...price, clientId: this.container.get(MarketplaceClient).id }),
      isAsAgreed: () => this.#isStill(agreed, delivery),
      onSent: () => {
        this.onOrdered();
        return this.#cart.lines.load();
      },
      // The shop has looked at the order. Where there is too little money, say, nobody has: the choices stay.
      onRefused: (error) => {
        isTurnedDown = isPlainNo(error);
      },
      leave: () => leave(1),
    });
    if (isTurnedDown) {
      leave(2);
      // What is sold out may be gone from it.
      void this.#cart.lines.load();
    }
    if (end === 'unknown') {
      this.place.forget();
      this.contact.forget();
      this.collectPoint.choose(undefined);
      this.step.value = 0;
      void this.#cart.lines.load();
    }
    return end;
  }

  /** What a delivery costs depends on where it goes. */
  async #locate(delivery: Delivery<DeliveryPlace>): Promise<Delivery | undefined> {
    if (delivery.mode === 'AGENCE') return delivery;
    const { address, at: known } = delivery.place;
    const at = known ?? (await whileWaiting(() => this.#findPlace(address)));
    return at && { ...delivery, place: { address, at } };
  }

  async #findPlace(address: string): Promise<GeoPoint | undefined> {
    try {
      return await this.container.get(PlaceSearch).find(address);
    } catch (error) {
      debugLog('The address can’t be found', error);
      return undefined;
    }
  }

  /** In its place, why it can't be found. */
  async #findPrice(delivery: Delivery): Promise<Price | string> {
    try {
      return await whileWaiting(() => this.#askPrice(delivery));
    } catch (error) {
      return reasonOf(error, 'MARKETPLACE', 'MARKETPLACE.NO_FEES');
    }
  }

  async #askPrice(delivery: Delivery): Promise<Price | string> {
    const { lines, total } = this.#cart;
    await needInTime(this.container.get(MarketplaceClient).check(), PATIENCE_MS);
    // It may have been changed on another phone.
    await needInTime(lines.load(), PATIENCE_MS);
    const problem = this.#cartProblem;
    if (problem) return problem;
    const fees = await needInTime(this.#findFees(delivery), PATIENCE_MS);
    return { amount: total.peek()!, fees, lines: lines.value! };
  }

  /** The back end orders whatever is in the cart by then. */
  async #isStill(agreed: string, delivery: Delivery): Promise<boolean> {
    const price = await this.#findPrice(delivery);
    const isKnown = typeof price !== 'string';
    if (isKnown && this.#contentAt(price) === agreed) return true;
    const text = isKnown
      ? translate('MARKETPLACE.CART_CHANGED')
      : `${price}\n${translate('PAYMENT.MONEY_STAYED')}`;
    await showErrorDialog(text);
    return false;
  }

  #contentAt({ amount, fees, lines }: Price): string {
    return [amount, fees, ...lines.map(({ product, quantity }) => `${quantity}×${product.id}`).sort()].join();
  }

  /** Why the cart can't be ordered as it is. */
  get #cartProblem(): string | undefined {
    const { lines, total } = this.#cart;
    if (lines.problem) return lines.problem;
    if (!lines.value?.length) return translate('MARKETPLACE.EMPTY');
    if (total.peek() === undefined) return translate('MARKETPLACE.NO_TOTAL');
    return this.container.get(MarketplaceClient).problem;
  }

  async #findFees(delivery: Delivery): Promise<number> {
    const { lat, lng } = delivery.mode === 'LIVRAISON' ? delivery.place.at : { lat: 0, lng: 0 };
    const cardId = this.#cart.lines.value?.[0]?.cardId;
    const { ownNumber: msisdn } = this.container.get(StoreData);
    const answer = await this.container
      .get(ApiClient)
      .postJson('/market/card/calculate-fees', { lat, lng, cardId, msisdn });
    const fees = numberOf(fieldsOf(unlessRefused(answer).data).totalDeliveryAmount);
    if (fees === undefined) throw new TypeError('Nobody knows what the delivery costs');
    return fees;
  }
}
