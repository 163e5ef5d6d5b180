import { signal } from '@preact/signals';
import { type DeviceVault, isSealed } from '../platform/DeviceVault';
import type { JsonStore } from '../platform/JsonStore';
import { debugLog } from './debugLog';
import { LiveStateMap } from './LiveStateMap';
import { fieldsOf, isRecord } from './values/isRecord';

export type DataMap = Readonly<Record<string, unknown>>;

const PROJECT_KEY = 'nerio';
const DEFAULTS: DataMap = { lang: 'fr' };
const WRITE_ATTEMPTS = 3;

/** Never written to the device: it lives as long as the app runs. */
const MEMORY_ONLY = new Set(['pin']);

/** Written encrypted. */
const SEALED = new Set([
  'puk',
  'token',
  'accessToken',
  '__wuru_access_token__',
  '__wuru_access_refresh_token__',
]);

/**
 * The customer's session and preferences. The data map is kept as a whole, in memory and on the device;
 * other parts of the app store items of their own beside it.
 */
export class StoreData {
  readonly liveState = new LiveStateMap();
  readonly biometryEnabled = signal(false);
  /** How many sessions have ended in this run: an answer that was asked for before the last end comes too late. */
  endedSessions = 0;
  #data = signal<DataMap>(DEFAULTS);
  #loading: Promise<void> | undefined;
  #lastWrite: Promise<void> = Promise.resolve();

  constructor(
    private readonly store: JsonStore,
    private readonly vault: DeviceVault,
  ) {}

  /** Whoever reads this while drawing is drawn again when it changes. */
  get data(): DataMap {
    return this.#data.value;
  }

  /** The data as it is now, once what the device held has been taken over. */
  async loadStoreData(): Promise<DataMap> {
    this.#loading ??= this.#load();
    await this.#loading;
    return this.#data.peek();
  }

  async updateStoreData(changes: DataMap): Promise<void> {
    await this.loadStoreData();
    this.#take({ ...this.#data.peek(), ...changes });
    await this.#saveStoreData(changes);
  }

  storeValue(key: string, value: unknown): Promise<void> {
    return this.updateStoreData({ [key]: value });
  }

  async getPersistedData<T = unknown>(key: string): Promise<T | undefined> {
    try {
      return (await this.store.read(key)) as T | undefined;
    } catch (error) {
      debugLog(`${key} could not be read`, error);
      return undefined;
    }
  }

  async setPersistedData(key: string, value: unknown): Promise<void> {
    await this.#attempt(() => this.store.update(key, () => value));
  }

  /** Ends the session on this device: nothing of the customer is left, neither in memory nor stored. */
  async clearSession(): Promise<void> {
    await this.loadStoreData();
    this.endedSessions += 1;
    this.#take({});
    this.liveState.clear();
    await this.#attempt(() => this.store.remove(PROJECT_KEY));
  }

  async #load(): Promise<void> {
    try {
      const stored = await this.store.read(PROJECT_KEY);
      if (isRecord(stored)) this.#take(await this.#reveal(stored));
      else await this.#saveStoreData(DEFAULTS);
    } catch (error) {
      debugLog('The stored session could not be read', error);
    }
  }

  #take(data: DataMap): void {
    this.#data.value = data;
    this.biometryEnabled.value = data.biometryEnabled === true;
  }

  /** Adds the changes to what is stored now: another tab may have written since this one loaded. */
  #saveStoreData(changes: DataMap): Promise<void> {
    return this.#attempt(async () => {
      const written = await this.#protect(changes);
      await this.store.update(PROJECT_KEY, (stored) => ({
        ...fieldsOf(stored),
        ...written,
      }));
    });
  }

  /** Writes run one after the other, so that an older value never lands on a newer one. */
  #attempt(write: () => Promise<unknown>): Promise<void> {
    this.#lastWrite = this.#lastWrite.then(() => tryToWrite(write));
    return this.#lastWrite;
  }

  async #protect(changes: DataMap): Promise<DataMap> {
    const stored: Record<string, unknown> = {};
    for (const [key, value] of Object.entries(changes)) {
      if (this.#isForMemoryOnly(key)) continue;
      stored[key] = SEALED.has(key) && typeof value === 'string' ? await this.vault.seal(value) : value;
    }
    return stored;
  }

  /** Without encryption no token is kept, and a session that has lost its tokens must not look alive. */
  #isForMemoryOnly(key: string): boolean {
    return MEMORY_ONLY.has(key) || (!this.vault.isAvailable && (SEALED.has(key) || key === 'logged'));
  }

  async #reveal(stored: DataMap): Promise<DataMap> {
    const revealed: Record<string, unknown> = {};
    for (const [key, value] of Object.entries(stored)) {
      revealed[key] = isSealed(value) ? await this.vault.unseal(value) : value;
    }
    return revealed;
  }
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
