import { ApiClient } from '../../../backend/ApiClient';
import { Loaded } from '../../../backend/Loaded';
import { trackEvent } from '../../../backend/tracking';
import type { Container } from '../../../core/Container';
import type { PageProps } from '../../../core/navigation/route';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { fieldsOf, numberOf } from '../../../core/values/fieldReaders';
import { pay } from '../../../payment/pay';
import { customOpen } from '../../../widgets/browser/customOpen';
import { showUnderWayDialog } from '../../../widgets/dialogs/showUnderWayDialog';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { showWarningToast } from '../../../widgets/toasts/showWarningToast';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { OpenedProduct } from '../detail/OpenedProduct';
import { MarketplaceClient } from '../MarketplaceClient';
import { AwaitedServices } from './AwaitedServices';
import { openAccess } from './openAccess';
import { type OfferPass, type ServiceOffer, serviceOfferFromJson } from './ServiceOffer';
import { servicePayment } from './servicePayment';

/** A service as this customer finds it. */
export interface OwnService {
  offer: ServiceOffer;
  /** 0 without one. */
  subscriptionId: number;
  /** "PENDING" while the partner has yet to say yes. */
  status: 'ENABLED' | 'DISABLED' | 'PENDING' | undefined;
}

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

  async start(): Promise<void> {
    const product = await this.opened.load();
    if (!product) return;
    trackEvent('show_digital_content_details', { content_name: product.name });
    await this.service.load();
  }

  async subscribe({ id: passId }: OfferPass): Promise<void> {
    const client = this.container.get(MarketplaceClient);
    // The price may be another one by now, and the customer may have subscribed on another phone.
    await whileWaiting(() => Promise.all([client.check(), this.service.load()]));
    const problem = this.service.problem ?? client.problem;
    if (problem) return showErrorToast(problem);
    const { offer, status } = this.service.value!;
    if (status === 'PENDING') {
      await showUnderWayDialog(translate('MARKETPLACE.SVA.RESUME_MESSAGE_WAITING'));
      return;
    }
    const pass = offer.passes.find(({ id }) => id === passId);
    if (status === 'ENABLED') return showWarningToast(translate('MARKETPLACE.SVA.SUBSCRIBED_ALREADY'));
    if (!pass) return showWarningToast(translate('MARKETPLACE.SVA.PASS_GONE'));
    await this.#buy(this.service.value!, pass, numberOf(client.id) ?? null);
  }

  async #buy({ offer, subscriptionId }: OwnService, pass: OfferPass, clientId: number | null): Promise<void> {
    const product = this.opened.product!;
    const { id: productId, name: productName, image: productImage, category } = product;
    const msisdn = this.container.get(StoreData).ownNumber;
    const end = await pay({
      ...servicePayment({ product, offer, pass, msisdn, clientId }),
      onUnknown: () =>
        this.#awaited.add(
          { offerId: offer.id, productId, productName, productImage, category },
          subscriptionId,
        ),
    });
    if (end === 'sent' || end === 'unknown') await this.service.loadAnew();
  }

  /** Free services need no subscription: the partner's own page is open to all. */
  async openAccess({ offer, subscriptionId }: OwnService): Promise<void> {
    if (subscriptionId) await openAccess({ subscriptionId, offerId: offer.id, name: offer.name });
    else if (offer.link) await customOpen(offer.link);
  }

  async #loadService(): Promise<OwnService> {
    const { id: productId } = this.opened.product!;
    const offer = serviceOfferFromJson(
      await this.#api.getJson(`/market/offerSva/product-offer/${productId}`),
    );
    const { id, status } = fieldsOf(await this.#api.getJson(`/market/sva/checkSubscription/${offer.id}`));
    const subscriptionId = numberOf(id);
    const isKnown =
      status === 'PENDING' || (subscriptionId !== undefined && /^(EN|DIS)ABLED$/.test(String(status)));
    if (isKnown) await this.#awaited.heed([{ id: subscriptionId, offerId: offer.id, status }]);
    const statusThere = isKnown ? (status as OwnService['status']) : undefined;
    return {
      offer,
      subscriptionId: subscriptionId ?? 0,
      status: this.#awaited.has(offer.id) ? 'PENDING' : statusThere,
    };
  }
}
