import { ApiClient } from '../../../backend/ApiClient';
import { acceptedAnswer } from '../../../backend/acceptedAnswer';
import { Loaded } from '../../../backend/Loaded';
import { trackEvent } from '../../../backend/tracking';
import type { Container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { inTime } from '../../../core/values/inTime';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../../widgets/dialogs/showSuccessDialog';
import { showAppBottomSheet } from '../../../widgets/sheets/showAppBottomSheet';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { changeListed } from '../changeListed';
import { explainChange } from '../explainChange';
import { MarketplaceClient } from '../MarketplaceClient';
import { readOwnRows } from '../readOwnRows';
import { AwaitedServices } from './AwaitedServices';
import { openAccess } from './openAccess';
import { readServiceSubscription, type ServiceSubscription } from './ServiceSubscription';

const EVENT = 'make_market_content_unsubscription';
const PATIENCE_MS = 10_000;

/** The digital services that the customer has. */
export class SubscriptionsStore {
  readonly subscriptions: Loaded<readonly ServiceSubscription[]>;
  readonly #api: ApiClient;

  constructor(private readonly container: Container) {
    this.#api = container.get(ApiClient);
    this.subscriptions = new Loaded(() => this.#fetch());
  }

  async load(): Promise<void> {
    await this.subscriptions.load();
    const { value = [], problem } = this.subscriptions;
    if (problem) trackEvent('failed_show_digital_content_subscriptions', { message: problem });
    else trackEvent('show_digital_content_subscriptions', { number_of_subscription: value.length });
  }

  /** Some services can be ended only where they are used. */
  unsubscribe(subscription: ServiceSubscription): Promise<void> {
    return subscription.instantBilling ? this.#unsubscribe(subscription) : this.#leadToPartner(subscription);
  }

  async #leadToPartner({ id, offerId, productName }: ServiceSubscription): Promise<void> {
    const params = { SERVICE: productName, PRODUCT: productName };
    const wantsToGo = await showAppBottomSheet(
      translate('MARKETPLACE.SVA.TUVO_UNSUBSCRIBE_NOTIFICATION', { params }),
      { okLabel: translate('MARKETPLACE.SVA.GO_TO_PRODUCT', { params }), cancelLabel: translate('CANCEL') },
    );
    if (!wantsToGo) return;
    await openAccess({ subscriptionId: id, offerId, name: productName });
    void this.load();
  }

  async #unsubscribe(subscription: ServiceSubscription): Promise<void> {
    const { productName, category } = subscription;
    const content = { content_name: productName, category };
    const question = translate('MARKETPLACE.SVA.UNSUBSCRIBE_SVA', { params: { NAME: productName } });
    const look = { okLabel: translate('VALIDATE'), isDismissible: false, draggable: false };
    if (!(await showAppBottomSheet(question, look))) return;
    try {
      await whileWaiting(() => this.#end(subscription));
    } catch (error) {
      // Once it has left the list, only the answer was lost.
      if (this.subscriptions.value?.some(({ id }) => id === subscription.id)) {
        const reason = explainChange(error, 'MARKETPLACE.SVA.UNSUBSCRIBE_RESUME_SUCCESS_ERROR');
        trackEvent(`failed_${EVENT}`, { message: reason, ...content });
        await showErrorDialog(reason);
        return;
      }
    }
    trackEvent(EVENT, content);
    await showSuccessDialog(translate('MARKETPLACE.SVA.UNSUBSCRIBE_RESUME_SUCCESS_MESSAGE'), {
      buttons: 'back',
    });
  }

  async #fetch(): Promise<readonly ServiceSubscription[]> {
    const answer = await this.#api.getJson('/market/sva/mySubscriptions');
    const booked = readOwnRows(answer, readServiceSubscription);
    const awaited = await this.container.get(AwaitedServices).heed(booked);
    // One that is taken again may keep the id of its former subscription, which tells nothing of the order.
    const isListed = (service: ServiceSubscription) =>
      booked.some(({ offerId }) => offerId === service.offerId);
    return [...awaited.filter((service) => !isListed(service)), ...booked];
  }

  async #end({ productId, passId }: ServiceSubscription): Promise<void> {
    if (productId === undefined) throw new TypeError('Nobody knows what to end');
    const client = this.container.get(MarketplaceClient);
    await inTime(client.check(), PATIENCE_MS);
    const order = {
      idproduct: String(productId),
      passId: String(passId ?? null),
      clientId: client.id || 'null',
    };
    const options = { onlyOnce: 'UNTIL_LISTED' } as const;
    await changeListed(
      async () => acceptedAnswer(await this.#api.postJson('/market/sva/unsubscribeSva', order, options)),
      () => this.load(),
    );
  }
}
