import { batch, signal } from '@preact/signals';
import { type DeviceVault, isSealed } from '../platform/DeviceVault';
import type { JsonStore } from '../platform/JsonStore';
import { accessToken, isBiometryOn, isSignedIn, ownNumber, platformToken, renewalToken } from './customer';
import { debugLog } from './debugLog';
import { eachValueApart } from './eachValueApart';
import { traitsOf } from './Kept';
import { LiveStateMap } from './LiveStateMap';
import { fieldsOf, isRecord } from './values/fieldReaders';
import { inTime } from './values/inTime';
import { writtenInTime } from './writtenInTime';

export type DataMap = Readonly<Record<string, unknown>>;

const PROJECT_KEY = 'nerio';
const DEFAULTS: DataMap = { lang: 'fr' };
const WRITE_ATTEMPTS = 3;

/** What every tab has to know as soon as another has stored it. */
const SHARED = new Set([accessToken, platformToken, renewalToken, isBiometryOn].map(({ name }) => name));

/** What the app remembers: for the customer, for as long as the line is in use, or for everybody on this device. */
export class StoreData {
  readonly liveState = new LiveStateMap();
  /** Whose session is stored on the device, and with which token: other tabs can find both there. */
  readonly storedCustomer = signal<unknown>(undefined);
  readonly storedToken = signal<unknown>(undefined);
  /** How many have ended in this run. What was asked for before the last end comes too late. */
  endedLines = 0;
  endedSessions = 0;
  #data = signal<DataMap>(DEFAULTS);
  #apart = eachValueApart(this.#data);
  #isSessionKept = false;
  /** All that this session has been stored for. */
  #ownLines = new Set<unknown>();
  #forgetters: (() => void)[] = [];
  #loading: Promise<void> | undefined;
  #isLoaded = false;
  #lastWrite: Promise<void> = Promise.resolve();

  constructor(
    private readonly store: JsonStore,
    private readonly vault: DeviceVault,
  ) {}

  /** What is kept for the customer. Whoever reads a value while drawing is drawn again when that value changes. */
  get data(): DataMap {
    return this.#apart;
  }

  /** Of the line that is signed in; empty before anybody is. */
  get ownNumber(): string {
    return ownNumber.in(this);
  }

  /** The data as it is now, once what the device held has been taken over. */
  async loadStoreData(): Promise<DataMap> {
    this.#loading ??= this.#load();
    await this.#loading;
    this.#isLoaded = true;
    return this.#data.peek();
  }

  /**
   * Keeps values, by name, until the customer signs out or changes to another line; `data` has them. Every start loads
   * them all: they should be small. From the app's start on `data` has them at once, whether anybody waits or not.
   */
  async keepForCustomer(values: DataMap): Promise<void> {
    if (!this.#isLoaded) await this.loadStoreData();
    const { msisdn } = this.#data.peek();
    const isKept = this.#isSessionKept;
    this.#take({ ...this.#data.peek(), ...values });
    // Another tab may have written since this one loaded: what it has stored stays, and takes nothing of an earlier customer.
    await this.#write(values, (stored, written) => {
      const isOthers = isKept && fieldsOf(stored).msisdn !== msisdn;
      return isOthers ? stored : { ...fieldsOf(stored), ...written };
    });
  }

  /** Keeps values for good, whoever uses this device: nothing that tells of a customer. */
  async keepForDevice(values: DataMap): Promise<void> {
    for (const [name, value] of Object.entries(values)) {
      await this.#attempt(() => this.store.update(name, () => value));
    }
  }

  /** A value that was kept for the device. */
  async readForDevice<T = unknown>(name: string): Promise<T | undefined> {
    try {
      return (await this.store.read(name)) as T | undefined;
    } catch (error) {
      debugLog(`${name} could not be read`, error);
      return undefined;
    }
  }

  /** For what a service holds of the customer in memory. */
  onLineEnd(forget: () => void): void {
    this.#forgetters.push(forget);
  }

  /**
   * The customer is in: from now on all that is kept survives a restart. It takes the place of whatever is stored, which
   * may be somebody else's, who has signed in in another tab. Without encryption a session lives in memory only.
   */
  async keepSession(): Promise<void> {
    await this.loadStoreData();
    this.#isSessionKept = this.vault.isAvailable;
    await this.#write(this.#data.peek(), (_stored, written) => written);
  }

  /** Goes on with another of the customer's lines. */
  async changeLine(msisdn: string): Promise<void> {
    await this.loadStoreData();
    this.#forgetLine({ ...beyondLine(this.#data.peek()), msisdn });
    await this.#write({ msisdn }, (stored, written) => ({
      ...beyondLine(fieldsOf(stored)),
      ...written,
    }));
  }

  /**
   * Another tab has ended the session or left the line, or is about to: this one may not have been told yet. Only what is
   * stored can say so: a phone that has no room, has been cleared or doesn't answer says nothing.
   */
  async hasEndedElsewhere(): Promise<boolean> {
    const own = this.storedCustomer.peek();
    const stored = await inTime(this.readForDevice(PROJECT_KEY));
    if (own === undefined || !isRecord(stored)) return false;
    return !isSignedIn.in({ data: stored }) || stored.msisdn !== own;
  }

  /** Whose session the phone keeps by now: another tab may have ended one, or begun one. */
  async readStoredCustomer(): Promise<unknown> {
    await writtenInTime(this.#lastWrite);
    return fieldsOf(await this.readForDevice(PROJECT_KEY)).msisdn;
  }

  /**
   * The back end renews the session's tokens with any answer: the last one may have come to another tab. The fingerprint
   * may be on since, too: a tab that didn't know would take its PIN off the phone. `names` is for whoever goes on
   * from something else that another tab may have kept.
   */
  async takeSharedValues(names: ReadonlySet<string> = SHARED): Promise<void> {
    const lastWrite = this.#lastWrite;
    await lastWrite;
    const stored = fieldsOf(await this.readForDevice(PROJECT_KEY));
    if (!this.#isSessionKept || stored.msisdn !== this.#data.peek().msisdn) return;
    const shared = await this.#reveal(pick(stored, names));
    // What this tab has kept meanwhile is newer, or the session is over.
    if (lastWrite !== this.#lastWrite) return this.takeSharedValues(names);
    this.#take({ ...this.#data.peek(), ...shared });
  }

  /**
   * Ends the session on this device: nothing of the customer's is left, neither in memory nor stored. True where somebody
   * else has signed in since, in another tab: what the phone keeps is theirs by now.
   */
  async clearSession(): Promise<boolean> {
    await this.loadStoreData();
    // On a full phone the stored session may still be that of the customer's former line.
    const own = new Set([...this.#ownLines, this.#data.peek().msisdn]);
    let isOthers = false;
    this.#ownLines.clear();
    this.endedSessions += 1;
    this.#isSessionKept = false;
    this.#forgetLine(beyondSession(this.#data.peek()));
    const rest = this.#data.peek();
    await this.#attempt(async () => {
      try {
        await this.store.update(PROJECT_KEY, (stored) => {
          const data = fieldsOf(stored);
          isOthers = isSignedIn.in({ data }) && !own.has(data.msisdn);
          return isOthers ? stored : beyondSession(data);
        });
      } catch {
        if (isOthers) return;
        // A full phone writes nothing, but can delete; then there may be room again.
        await this.store.remove(PROJECT_KEY);
        await this.store.update(PROJECT_KEY, () => rest).catch(() => {});
      }
      this.#tellStored(false);
    });
    return isOthers;
  }

  async #load(): Promise<void> {
    try {
      const stored = await this.store.read(PROJECT_KEY);
      if (isRecord(stored)) this.#take(await this.#readSession(stored));
      else await this.#write(DEFAULTS, (_stored, written) => written);
      this.#isSessionKept = isSignedIn.in({ data: this.#data.peek() });
      this.#tellStored(this.#isSessionKept);
      if (isRecord(stored)) void this.#sealFormerlyOpen(stored);
    } catch (error) {
      debugLog('The stored session could not be read', error);
    }
  }

  /**
   * Where the phone has lost the key to a session, language and habits are left; and so they are where the app was closed
   * while the customer signed out.
   */
  async #readSession(stored: DataMap): Promise<DataMap> {
    if (!isSignedIn.in({ data: stored })) return ofReader(stored);
    return this.#reveal(stored).catch(() => ofReader(stored));
  }

  /** Earlier releases wrote more of it as it is. */
  async #sealFormerlyOpen(stored: DataMap): Promise<void> {
    const isOpen = (name: string, value: unknown) =>
      !traitsOf(name).isOpen && value != null && !isSealed(value);
    const names = Object.keys(stored).filter((name) => isOpen(name, stored[name]));
    if (!names.length || !this.vault.isAvailable) return;
    await this.#attempt(async () => {
      const sealed = await this.#protect(pick(stored, new Set(names)));
      await this.store.update(PROJECT_KEY, (now) => {
        const current = fieldsOf(now);
        // What has been written meanwhile is newer, and sealed already.
        const still = names.filter((name) => isOpen(name, current[name]));
        return { ...current, ...pick(sealed, new Set(still)) };
      });
    });
  }

  #forgetLine(rest: DataMap): void {
    this.endedLines += 1;
    batch(() => {
      this.#take(rest);
      this.liveState.clear();
      for (const forget of this.#forgetters) forget();
    });
  }

  #take(data: DataMap): void {
    this.#data.value = data;
  }

  #tellStored(isSessionKept: boolean, data = this.#data.peek()): void {
    const { msisdn, accessToken } = isSessionKept ? data : {};
    if (msisdn) this.#ownLines.add(msisdn);
    batch(() => {
      this.storedCustomer.value = msisdn;
      this.storedToken.value = accessToken;
    });
  }

  /** `merge` says what becomes of the stored values. */
  async #write(values: DataMap, merge: (stored: unknown, written: DataMap) => unknown): Promise<void> {
    const isSessionKept = this.#isSessionKept;
    const data = this.#data.peek();
    const kept = isSessionKept ? values : ofReader(values);
    await this.#attempt(async () => {
      const written = await this.#protect(kept);
      await this.store.update(PROJECT_KEY, (stored) => merge(stored, written));
      // A session that has begun meanwhile is written next: other tabs that hear of it too early don't find it.
      this.#tellStored(isSessionKept, data);
    });
  }

  /** Writes run one after the other, so that an older value never lands on a newer one. */
  #attempt(write: () => Promise<unknown>): Promise<void> {
    this.#lastWrite = this.#lastWrite.then(() => tryToWrite(write));
    return writtenInTime(this.#lastWrite);
  }

  async #protect(values: DataMap): Promise<DataMap> {
    return mapValues(Object.entries(values), async (name, value) => {
      if (traitsOf(name).isOpen || value == null) return value;
      if (typeof value === 'string') return this.vault.seal(value);
      return { ...(await this.vault.seal(JSON.stringify(value))), isJson: true };
    });
  }

  #reveal(stored: DataMap): Promise<DataMap> {
    return mapValues(Object.entries(stored), async (_name, value) => {
      if (!isSealed(value)) return value;
      const text = await this.vault.unseal(value);
      return 'isJson' in value ? JSON.parse(text) : text;
    });
  }
}

function pick(values: DataMap, names: ReadonlySet<string>): DataMap {
  return those(values, (name) => names.has(name));
}

function beyondLine(values: DataMap): DataMap {
  return those(values, (name) => traitsOf(name).life !== 'line');
}

function beyondSession(values: DataMap): DataMap {
  return those(values, (name) => traitsOf(name).life === 'phone');
}

function ofReader(values: DataMap): DataMap {
  return those(values, (name) => ['reader', 'phone'].includes(traitsOf(name).life));
}

function those(values: DataMap, isWanted: (name: string) => boolean): DataMap {
  return Object.fromEntries(Object.entries(values).filter(([name]) => isWanted(name)));
}

async function mapValues(
  entries: [string, unknown][],
  change: (name: string, value: unknown) => Promise<unknown>,
): Promise<DataMap> {
  const changed = entries.map(async ([name, value]) => [name, await change(name, value)] as const);
  return Object.fromEntries(await Promise.all(changed));
}

/** A device that can't write keeps working from memory. */
async function tryToWrite(write: () => Promise<unknown>): Promise<void> {
  for (let attempt = 1; attempt <= WRITE_ATTEMPTS; attempt++) {
    try {
      await write();
      return;
    } catch (error) {
      debugLog(`Writing failed, attempt ${attempt}`, error);
    }
  }
}
