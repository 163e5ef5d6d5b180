import { fetchRemoteConfig } from '../../backend/fetchRemoteConfig';
import { debugLog } from '../../core/debugLog';
import { Kept } from '../../core/Kept';
import { Live } from '../../core/Live';
import type { DataMap, StoreData } from '../../core/StoreData';
import { isRecord } from '../../core/values/fieldReaders';
import { inTime } from '../../core/values/inTime';
import { lineProfile, moneyProfile } from '../../session/profiles';
import { whileWaiting } from '../../widgets/wait/showPleaseWait';
import type { Service } from '../services/Service';
import { readServiceState, type ServiceState } from './ServiceState';

const lastTable = new Kept('servicesState', asTable);
const tableNow = new Live('servicesState', asTable);

/** The operator's table of services: which are open, for whom, and in which order they stand. */
export class ServiceStates {
  #loading: Promise<DataMap | undefined> | undefined;
  /** Somebody has waited for it already. */
  #isLate = false;

  constructor(private readonly storeData: StoreData) {}

  /** Until the back end has sent this visit's table, the last one holds. */
  get table(): DataMap | undefined {
    return tableNow.in(this.storeData) ?? lastTable.in(this.storeData);
  }

  /** Gives nothing when there is no new table; the one before then stays. */
  loadServicesState(): Promise<DataMap | undefined> {
    this.#loading ??= this.#load().finally(() => {
      this.#loading = undefined;
      this.#isLate = false;
    });
    return this.#loading;
  }

  /** Settles once this visit's table is here, or can't be had. */
  async loadNewest(): Promise<void> {
    if (!tableNow.in(this.storeData)) await this.loadServicesState();
  }

  /** As far as it is known: whoever decides something by it waits for the table first, and once. */
  serviceState(id: string): ServiceState {
    return readServiceState(this.table?.[id]);
  }

  /** For a tap: the wait card says that it counts, and keeps the next one from opening something else as well. */
  async loadForTap(): Promise<void> {
    if (!this.table) await this.askAnew({ isTap: true });
  }

  /** Waits for a table only when there has never been one. */
  async loadOnce(): Promise<void> {
    if (!this.table) await this.askAnew();
  }

  /**
   * Before anything is decided by an old table, or by none. False when there is nothing newer. Nobody waits for it long,
   * nor again while it is on its way.
   */
  async askAnew({ isTap = false } = {}): Promise<boolean> {
    if (tableNow.in(this.storeData) || this.#isLate) return false;
    const ask = () => inTime(this.loadServicesState().then(() => true));
    this.#isLate = !(await (isTap ? whileWaiting(ask) : ask()));
    return tableNow.in(this.storeData) !== undefined;
  }

  /** Lightest first. What is open keeps the order of the table that it was opened with. */
  inOrder<T extends Service>(services: readonly T[], table = this.table): T[] {
    const weightOf = ({ id, weight }: Service) => {
      const entry = table?.[id];
      return entry === undefined ? weight : readServiceState(entry).weight;
    };
    return [...services].sort((one, other) => weightOf(one) - weightOf(other));
  }

  /** Leaves out what the operator hides from customers like this one. */
  filterServicesByProfile<T extends Service>(services: readonly T[]): T[] {
    const profiles = [lineProfile.in(this.storeData), moneyProfile.in(this.storeData)];
    return services.filter(({ id }) => {
      const { hiddenFrom } = readServiceState(this.table?.[id]);
      return !hiddenFrom || !profiles.includes(hiddenFrom);
    });
  }

  async #load(): Promise<DataMap | undefined> {
    const entry = await fetchRemoteConfig('APP_SERVICES_CONFIG_2');
    if (!entry) return undefined;
    try {
      const table = asTable(JSON.parse(entry.value || '{}'));
      if (!table) throw new TypeError('The service states are no table');
      tableNow.set(this.storeData, table);
      await this.storeData.keepForCustomer(lastTable.as(table));
      return table;
    } catch (error) {
      debugLog('The service states stay as they were', error);
      return undefined;
    }
  }
}

function asTable(value: unknown): DataMap | undefined {
  return isRecord(value) ? value : undefined;
}
