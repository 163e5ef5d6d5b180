import { ApiClient } from '../../../backend/ApiClient';
import { Loaded } from '../../../backend/Loaded';
import { trackEvent } from '../../../backend/tracking';
import type { Container } from '../../../core/Container';
import type { PageProps } from '../../../core/navigation/route';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { fieldsOf, numberOf, textOf } from '../../../core/values/fieldReaders';
import { inTime } from '../../../core/values/inTime';
import { pay } from '../../../payment/pay';
import { customOpen } from '../../../widgets/browser/customOpen';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showUnderWayDialog } from '../../../widgets/dialogs/showUnderWayDialog';
import { showWarningToast } from '../../../widgets/toasts/showWarningToast';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { OpenedProduct } from '../detail/OpenedProduct';
import { MarketplaceClient } from '../MarketplaceClient';
import { AwaitedServices } from './AwaitedServices';
import { openAccess } from './openAccess';
import { type OfferPass, readServiceOffer, type ServiceOffer } from './ServiceOffer';
import { servicePayment } from './servicePayment';

/** A service as this customer finds it. */
export interface OwnService {
  offer: ServiceOffer;
  /** 0 without one. */
  subscriptionId: number;
  /** "PENDING" while the partner has yet to say yes. */
  status: 'ENABLED' | 'DISABLED' | 'PENDING' | undefined;
}

export function isFree({ passes }: ServiceOffer): boolean {
  return passes[0]?.frequency === 'FREE';
}

/** Whether there is a way in for this customer. Some free services come by SMS: those have none. */
export function isOpenTo({ offer, subscriptionId, status }: OwnService): boolean {
  const mayEnter = status === 'ENABLED' || (!status && isFree(offer));
  return mayEnter && (subscriptionId > 0 || offer.link !== undefined);
}

/** The key of a text that says why there is neither a way in nor anything to subscribe to, where that is so. */
export function whyClosed(service: OwnService): string | undefined {
  const { offer, status } = service;
  if (status === 'PENDING' || isOpenTo(service)) return undefined;
  if (status === 'ENABLED') return 'MARKETPLACE.SVA.NOTHING_TO_OPEN';
  if (!offer.passes.length) return 'MARKETPLACE.SVA.PASS_GONE';
  if (!isFree(offer)) return undefined;
  return status === 'DISABLED' ? 'MARKETPLACE.SVA.ENDED' : 'MARKETPLACE.SVA.NOTHING_TO_OPEN';
}

interface Sold {
  service: OwnService;
  pass: OfferPass;
}

/**
 * Without both answers by then nothing is sold: the customer may have typed the PIN already. On a slow line, one after
 * the other, they take long.
 */
const PATIENCE_MS = 20_000;

/** A digital service: what it costs, or the way in. */
export class DigitalServiceStore {
  readonly opened: OpenedProduct;
  /** Here once all is known: whoever has subscribed must not be asked to pay again. */
  readonly service = new Loaded(() => this.#loadService());
  readonly #api: ApiClient;
  readonly #awaited: AwaitedServices;

  constructor(
    private readonly container: Container,
    props: PageProps,
  ) {
    this.#api = container.get(ApiClient);
    this.#awaited = container.get(AwaitedServices);
    this.opened = new OpenedProduct(container, props);
  }

  start(): Promise<void> {
    return this.opened.load(({ name }) => {
      trackEvent('show_digital_content_details', { content_name: name });
      return this.service.load();
    });
  }

  async subscribe({ id: passId }: OfferPass): Promise<void> {
    const sold = await this.#findSold(passId);
    if (sold) await this.#buy(sold);
  }

  /** The price may be another one by now, and the customer may have subscribed on another phone. Tells what is in the way. */
  async #findSold(passId: number): Promise<Sold | undefined> {
    const client = this.container.get(MarketplaceClient);
    const found = Promise.all([client.check(), this.service.load()]);
    const isHere = await whileWaiting(() => inTime(found, PATIENCE_MS));
    const problem = isHere ? (this.service.problem ?? client.problem) : translate('ERROR_WHILE_OPERATION');
    if (problem) {
      await showErrorDialog(`${problem}\n${translate('PAYMENT.MONEY_STAYED')}`);
      return undefined;
    }
    const { offer, status } = this.service.value!;
    const pass = offer.passes.find(({ id }) => id === passId);
    if (status === 'PENDING')
      await showUnderWayDialog(translate('MARKETPLACE.SVA.RESUME_MESSAGE_WAITING'), {
        isDismissible: false,
        draggable: false,
      });
    else if (status === 'ENABLED') showWarningToast(translate('MARKETPLACE.SVA.SUBSCRIBED_ALREADY'));
    else if (!pass) showWarningToast(translate('MARKETPLACE.SVA.PASS_GONE'));
    else return { service: this.service.value!, pass };
    return undefined;
  }

  async #buy({ service, pass }: Sold): Promise<void> {
    const { offer, subscriptionId } = service;
    const clientId = numberOf(this.container.get(MarketplaceClient).id) ?? null;
    const product = this.opened.product!;
    const { id: productId, name: productName, image: productImage, category } = product;
    const msisdn = this.container.get(StoreData).ownNumber;
    const end = await pay({
      ...servicePayment({ product, offer, pass, msisdn, clientId }),
      isAsAgreed: () => this.#isStillSold(pass),
      noteSending: async () => {
        const awaited = { offerId: offer.id, productId, productName, productImage, category };
        const takeBack = await this.#awaited.add(awaited, subscriptionId);
        return async () => {
          await takeBack();
          // Refused late, it is shown as under way by now.
          if (this.service.value?.status === 'PENDING') void this.service.load();
        };
      },
    });
    if (end === 'sent' || end === 'unknown') void this.service.loadAnew();
  }

  /** At the price that the customer has agreed to, and no more often. */
  async #isStillSold({ id, price, frequency }: OfferPass): Promise<boolean> {
    const sold = await this.#findSold(id);
    if (!sold) return false;
    if (sold.pass.price === price && sold.pass.frequency === frequency) return true;
    await showErrorDialog(translate('MARKETPLACE.SVA.PRICE_CHANGED'));
    return false;
  }

  /** Free services need no subscription: the partner's own page is open to all. */
  async openAccess({ offer, subscriptionId }: OwnService): Promise<void> {
    if (subscriptionId) await openAccess({ subscriptionId, offerId: offer.id, name: offer.name });
    else if (offer.link) await customOpen(offer.link);
  }

  async #loadService(): Promise<OwnService> {
    const { id: productId } = this.opened.product!;
    const offer = readServiceOffer(await this.#api.getJson(`/market/offerSva/product-offer/${productId}`));
    const own = readSubscription(await this.#api.getJson(`/market/sva/checkSubscription/${offer.id}`));
    const told = { id: own.subscriptionId, offerId: offer.id, status: own.status };
    const isAwaited = (await this.#awaited.heed([told])).some(({ offerId }) => offerId === offer.id);
    return { offer, ...own, status: isAwaited ? 'PENDING' : own.status };
  }
}

/** Fails where the answer is neither a yes nor a no: whoever has subscribed must not pay once more. */
function readSubscription(answer: unknown): Omit<OwnService, 'offer'> {
  const { id, status } = fieldsOf(answer);
  const subscriptionId = numberOf(id);
  const isBooked = subscriptionId !== undefined && (status === 'ENABLED' || status === 'DISABLED');
  if (isBooked || status === 'PENDING') return { subscriptionId: subscriptionId ?? 0, status };
  if (id === null || subscriptionId === 0) return { subscriptionId: 0, status: undefined };
  // Whatever else it is called, such as "EXPIRED", it is over.
  if (subscriptionId !== undefined && textOf(status)) return { subscriptionId, status: undefined };
  throw new TypeError('The answer doesn’t say whether the customer has subscribed');
}
