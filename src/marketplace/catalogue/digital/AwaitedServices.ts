import type { Container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { StoreData } from '../../../core/StoreData';
import { serverNow } from '../../../core/serverTime';
import { inTime } from '../../../core/values/inTime';
import { NOTE_PATIENCE_MS, writtenInTime } from '../../../core/writtenInTime';
import { BrowserJsonStore } from '../../../platform/BrowserJsonStore';
import { DeviceVault, type Sealed } from '../../../platform/DeviceVault';
import { randomUuid } from '../../../platform/deviceId';
import type { JsonStore } from '../../../platform/JsonStore';
import type { ServiceSubscription } from './ServiceSubscription';

const NOTES = 'awaitedServices';
/** After that the order has failed, and may be given again. */
const PATIENCE_MS = 15 * 60_000;

interface Order {
  id: string;
  /** Whose order it is: nobody else sees it. */
  msisdn: string;
  orderedAt: number;
  service: ServiceSubscription;
  /** That of the subscription which the customer had before; 0 without one. */
  formerId: number;
}

/** As the phone keeps it: `sealed` is the whole order. */
type Note = Pick<Order, 'id' | 'msisdn' | 'orderedAt'> & { sealed: Sealed };

/** What the back end tells of a service that somebody has, or had. */
interface BookedService {
  id: number | undefined;
  offerId?: number;
  status?: unknown;
}

/**
 * Services that have been ordered, and of which nobody has said yet whether they are booked. Some partners take their
 * time, and the back end knows of no order before they have answered: a customer who signs out and in again must not be
 * sold the same once more.
 */
export class AwaitedServices {
  static make(it: Container): AwaitedServices {
    return new AwaitedServices(it.get(StoreData), it.get(BrowserJsonStore), it.get(DeviceVault));
  }

  /** The orders of this run; null once one is over. True before the phone has written it, and where it can't. */
  readonly #known = new Map<string, Order | null>();
  #lastWrite: Promise<unknown> = Promise.resolve();

  constructor(
    private readonly storeData: StoreData,
    private readonly store: JsonStore,
    private readonly vault: DeviceVault,
  ) {}

  /** `formerId` is that of an earlier subscription, if any. What it gives takes the order back, whoever is signed in then. */
  async add(
    service: Omit<ServiceSubscription, 'id' | 'instantBilling'>,
    formerId: number,
  ): Promise<() => Promise<void>> {
    const note = { id: randomUuid(), msisdn: this.storeData.ownNumber, orderedAt: serverNow() };
    const order = { ...note, service: { ...service, id: 0, instantBilling: false }, formerId };
    this.#known.set(note.id, order);
    const written = this.#write(async () => {
      const sealed = await this.vault.seal(JSON.stringify(order));
      await this.#change((notes) => [...notes, { ...note, sealed }]);
    });
    await writtenInTime(written, NOTE_PATIENCE_MS);
    return () => this.#end([order]);
  }

  /** The back end has told of these: it may know of an order by now. Gives what the customer still waits for. */
  async heed(records: readonly BookedService[]): Promise<readonly ServiceSubscription[]> {
    const orders = await this.#readOwn();
    const isBooked = (order: Order) => records.some((record) => isNewsOf(order, record));
    const booked = orders.filter(isBooked);
    if (booked.length) await this.#end(booked);
    return orders.filter((order) => !booked.includes(order)).map(({ service }) => service);
  }

  async #readOwn(): Promise<readonly Order[]> {
    const isOwn = ({ msisdn }: { msisdn: string }) => msisdn === this.storeData.ownNumber;
    const own = [...this.#known.values()].filter((order) => order !== null).filter(isOwn);
    const noted = await inTime(this.#readNotes(isOwn));
    return [...own.filter(isRecent), ...(noted ?? [])];
  }

  /** Those of earlier runs, and of other tabs. */
  async #readNotes(isOwn: (note: Note) => boolean): Promise<readonly Order[]> {
    try {
      const notes = recentOf(await this.store.read(NOTES)).filter(isOwn);
      const others = notes.filter(({ id }) => !this.#known.has(id));
      const orders = await Promise.all(others.map((note) => this.#unseal(note)));
      return orders.filter((order) => order !== undefined);
    } catch (error) {
      debugLog('The services under way could not be read', error);
      return [];
    }
  }

  /** The key to one may be gone, with the browser's data: the others still count. */
  async #unseal({ sealed }: Note): Promise<Order | undefined> {
    try {
      return JSON.parse(await this.vault.unseal(sealed));
    } catch (error) {
      debugLog('A service under way could not be read', error);
      return undefined;
    }
  }

  #end(orders: readonly Order[]): Promise<void> {
    const ids = new Set(orders.map(({ id }) => id));
    for (const id of ids) this.#known.set(id, null);
    return writtenInTime(this.#write(() => this.#change((notes) => notes.filter(({ id }) => !ids.has(id)))));
  }

  /** One after the other: what is taken back at once may still be on its way onto the phone. */
  #write(write: () => Promise<void>): Promise<unknown> {
    this.#lastWrite = this.#lastWrite
      .then(write)
      .catch((error) => debugLog('The services under way could not be noted', error));
    return this.#lastWrite;
  }

  async #change(change: (notes: readonly Note[]) => readonly Note[]): Promise<void> {
    await this.store.update(NOTES, (stored) => change(recentOf(stored)));
  }
}

function recentOf(stored: unknown): readonly Note[] {
  return Array.isArray(stored) ? stored.filter(isRecent) : [];
}

function isRecent({ orderedAt }: Pick<Order, 'orderedAt'>): boolean {
  return serverNow() - orderedAt < PATIENCE_MS;
}

/** A subscription that had ended before the order tells nothing of it. Younger ones have higher ids. */
function isNewsOf({ service, formerId }: Order, { id = 0, offerId, status }: BookedService): boolean {
  if (service.offerId !== offerId) return false;
  return status === 'ENABLED' || status === 'PENDING' || id > formerId;
}
