import type { Container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { serverNow } from '../../../core/serverTime';
import { type Fields, isRecord, numberOf } from '../../../core/values/fieldReaders';
import { type ServiceSubscription, serviceSubscriptionFromJson } from './ServiceSubscription';

const KEY = 'awaitedServices';
/** After that the order has failed, and may be given again. */
const PATIENCE_MS = 15 * 60_000;

/**
 * Services that the customer has ordered, and of which nobody has said yet whether they are booked. Some partners take
 * their time, and the back end knows of no order before they have answered.
 */
export class AwaitedServices {
  static make(it: Container): AwaitedServices {
    return new AwaitedServices(it.get(StoreData));
  }

  constructor(private readonly storeData: StoreData) {}

  get list(): readonly ServiceSubscription[] {
    return this.#orders.flatMap((order) => serviceSubscriptionFromJson(order) ?? []);
  }

  has(offerId: number): boolean {
    return this.list.some((service) => service.offerId === offerId);
  }

  add(service: Omit<ServiceSubscription, 'id' | 'instantBilling'>): Promise<void> {
    return this.#keep([...this.#orders, { ...service, id: 0, orderedAt: serverNow() }]);
  }

  /** The back end knows of them by now. */
  async remove(offerIds: readonly (number | undefined)[]): Promise<void> {
    const others = this.#orders.filter(({ offerId }) => !offerIds.includes(numberOf(offerId)));
    if (others.length < this.#orders.length) await this.#keep(others);
  }

  get #orders(): readonly Fields[] {
    const stored = this.storeData.data[KEY];
    const isRecent = ({ orderedAt }: Fields) => serverNow() - (numberOf(orderedAt) ?? 0) < PATIENCE_MS;
    return Array.isArray(stored) ? stored.filter(isRecord).filter(isRecent) : [];
  }

  #keep(orders: readonly Fields[]): Promise<void> {
    return this.storeData.keepForCustomer({ [KEY]: orders });
  }
}
