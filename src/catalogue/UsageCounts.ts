import { effect } from '@preact/signals';
import { ApiClient } from '../backend/ApiClient';
import { attempt } from '../core/attempt';
import type { Container } from '../core/Container';
import { isSignedIn, ownNumber } from '../core/customer';
import { debugLog } from '../core/debugLog';
import { oneAfterAnother } from '../core/oneAfterAnother';
import { StoreData } from '../core/StoreData';
import { serverNow } from '../core/serverTime';
import { fieldsOf } from '../core/values/fieldReaders';
import { writtenInTime } from '../core/writtenInTime';
import { onForegroundChange } from '../platform/foreground';

export type Counts = Readonly<Record<string, number>>;

interface StoredCounts {
  services: Counts;
  /** When the back end last got them, in seconds. Missing for as long as its own counts are not among these. */
  syncAt?: number;
}

/** Whoever opens a service waits for its page: the counts go once that is there, and those of several pages together. */
const PAUSE_MS = 20_000;

/** How often the customer opens each service. The back end keeps a copy, which the next sign-in goes on from. */
export class UsageCounts {
  readonly #queue = oneAfterAnother();
  #unsent: Counts | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;

  static make(it: Container): UsageCounts {
    const storeData = it.get(StoreData);
    const counts = new UsageCounts(storeData, it.get(ApiClient));
    onForegroundChange((isActive) => isActive || counts.sendNow());
    // The first step of a sign-out: the next one here goes on from what the back end has.
    effect(() => {
      if (!isSignedIn.in(storeData)) void counts.sendNow();
    });
    return counts;
  }

  constructor(
    private readonly storeData: StoreData,
    private readonly apiClient: ApiClient,
  ) {
    storeData.onLineEnd(() => {
      this.#unsent = undefined;
    });
  }

  /** Of the customer who is signed in now. Never fails. */
  loadUsageCounts(): Promise<Counts> {
    return this.#inTurn(async (item) => (await this.#load(item)).services, {});
  }

  /** Records one use. Never fails its caller. */
  saveUsageCounts(serviceId: string): Promise<void> {
    return this.#inTurn(async (item) => {
      const { services: before, syncAt } = await this.#load(item);
      const services = { ...before, [serviceId]: (before[serviceId] ?? 0) + 1 };
      await this.#keep(item, { services, syncAt: syncAt && nowInSeconds() });
      // What the back end has would be lost under the few uses that are counted here.
      if (syncAt) this.#sendSoon(services);
    }, undefined);
  }

  /**
   * Before the customer leaves the app or the line. Never fails: the next use sends the whole map again, so a lost copy
   * mends itself.
   */
  async sendNow(): Promise<void> {
    const services = this.#unsent;
    clearTimeout(this.#timer);
    this.#timer = undefined;
    this.#unsent = undefined;
    if (services) await attempt(() => this.apiClient.postJson('/ui/usages/syncs', { services }));
  }

  #sendSoon(services: Counts): void {
    this.#unsent = services;
    this.#timer ??= setTimeout(() => this.sendNow(), PAUSE_MS);
  }

  #inTurn<T>(work: (item: string) => Promise<T>, withoutCustomer: T): Promise<T> {
    return this.#queue(async () => {
      const msisdn = ownNumber.in({ data: await this.storeData.loadStoreData() });
      return msisdn ? work(itemOf(msisdn)) : withoutCustomer;
    });
  }

  /** A device that starts counting goes on from what the back end has, as soon as that can be had. */
  async #load(item: string): Promise<StoredCounts> {
    // Another tab may have gone on counting.
    await attempt(() => writtenInTime(this.storeData.takeSharedValues(new Set([item]))));
    const own = parseUsageCounts(this.storeData.data[item]);
    if (own.syncAt) return own;
    const fetched = await this.#fetchUsageCounts();
    if (!fetched) return own;
    const counts = { services: sumOf(own.services, fetched), syncAt: nowInSeconds() };
    await this.#keep(item, counts);
    return counts;
  }

  /** The customer may have gone while the back end was asked. */
  async #keep(item: string, counts: StoredCounts): Promise<void> {
    if (item === itemOf(this.storeData.ownNumber)) await this.storeData.keepForCustomer({ [item]: counts });
  }

  async #fetchUsageCounts(): Promise<Counts | undefined> {
    try {
      return parseUsageCounts(await this.apiClient.getJson('/ui/usages')).services;
    } catch (error) {
      debugLog('The usage counts could not be fetched', error);
      return undefined;
    }
  }
}

function itemOf(msisdn: string): string {
  return `__ui_favorites__${msisdn}`;
}

function nowInSeconds(): number {
  return Math.floor(serverNow() / 1000);
}

function parseUsageCounts(stored: unknown): StoredCounts {
  const { services, syncAt } = fieldsOf(stored);
  const entries = Object.entries(fieldsOf(services));
  return {
    services: Object.fromEntries(entries.map(([id, count]) => [id, Number(count) || 0])),
    syncAt: typeof syncAt === 'number' ? syncAt : undefined,
  };
}

function sumOf(one: Counts, other: Counts): Counts {
  const ids = new Set([...Object.keys(one), ...Object.keys(other)]);
  return Object.fromEntries([...ids].map((id) => [id, (one[id] ?? 0) + (other[id] ?? 0)]));
}
