import type { Container } from '../../../core/Container';
import { Kept } from '../../../core/Kept';
import { StoreData } from '../../../core/StoreData';
import { serverNow } from '../../../core/serverTime';
import { type Fields, isRecord, numberOf } from '../../../core/values/fieldReaders';
import { readServiceSubscription, type ServiceSubscription } from './ServiceSubscription';

const keptOrders = new Kept('awaitedServices', (stored) =>
  Array.isArray(stored) ? stored.filter(isRecord) : [],
);
/** After that the order has failed, and may be given again. */
const PATIENCE_MS = 15 * 60_000;

/** What the back end tells of a service that somebody has, or had. */
interface BookedService {
  id: number | undefined;
  offerId?: number;
  status?: unknown;
}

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
    return this.#orders.flatMap((order) => readServiceSubscription(order) ?? []);
  }

  has(offerId: number): boolean {
    return this.list.some((service) => service.offerId === offerId);
  }

  /** `formerId` is that of the subscription which the customer had before, if any. What it gives takes the order back. */
  async add(
    service: Omit<ServiceSubscription, 'id' | 'instantBilling'>,
    formerId: number,
  ): Promise<() => Promise<void>> {
    await this.#keep([...this.#orders, { ...service, id: 0, formerId, orderedAt: serverNow() }]);
    return () => this.#keep(this.#orders.filter(({ offerId }) => offerId !== service.offerId));
  }

  /** The back end has told of these: it may know of an order by now. */
  async heed(records: readonly BookedService[]): Promise<void> {
    const awaited = this.#orders.filter((order) => !records.some((record) => isNewsOf(order, record)));
    if (awaited.length < this.#orders.length) await this.#keep(awaited);
  }

  get #orders(): readonly Fields[] {
    const isRecent = ({ orderedAt }: Fields) => serverNow() - (numberOf(orderedAt) ?? 0) < PATIENCE_MS;
    return keptOrders.in(this.storeData).filter(isRecent);
  }

  #keep(orders: readonly Fields[]): Promise<void> {
    return this.storeData.keepForCustomer(keptOrders.as([...orders]));
  }
}

/** A subscription that had ended before the order tells nothing of it. Younger ones have higher ids. */
function isNewsOf(order: Fields, { id = 0, offerId, status }: BookedService): boolean {
  if (numberOf(order.offerId) !== offerId) return false;
  return status === 'ENABLED' || status === 'PENDING' || id > (numberOf(order.formerId) ?? 0);
}
