import { signal } from '@preact/signals';
import { debugLog } from '../core/debugLog';
import type { StoreData } from '../core/StoreData';
import { type ConfigKinds, readConfig } from './config/configKinds';
import { REGISTRY } from './config/registry';
import { readConfigsFrom } from './configValue';
import { type ConfigEntry, fetchConfigs, fetchDefaultAppConfigs } from './fetchRemoteConfig';
import { nextReturn } from './networkReturns';

const STORED_COPY = 'NERIO_CONFIGS';
/** The first PIN of all new accounts. The app needs it nowhere, but an operator's page may still ask for it. */
const NEVER_STORED = 'DEFAULT_ZMX_PIN';
/** The operator may set a missing value while the app stays open for days. */
const ASK_AGAIN_AFTER = 3_600_000;

/** Holds the operator's tunable values as the texts that the back end sent; `configValue` reads them. */
export class RemoteConfigService {
  #texts = signal<ReadonlyMap<string, string>>(new Map());
  #fetched = new Set<string>();
  #isLoading = false;
  /** Read while the operator's list was on its way, which may have them. */
  #awaited = new Set<string>();
  #wanted: string[] = [];
  #askedAt = new Map<string, number>();
  #language: string | undefined;
  /** What was asked for before the last one comes too late. */
  #languageChanges = 0;

  constructor(private readonly storeData: StoreData) {}

  /** Settles once there is something to work with: the last visit's copy, else the back end's answer. */
  async loadRemoteConfigs(): Promise<void> {
    readConfigsFrom(this);
    const fetched = this.#fetchDefaults();
    if (!(await this.#restore())) await fetched;
  }

  /** The operator's texts come in the customer's language. The former ones stay until those in another one are here. */
  followLanguage(language: string): void {
    const isOther = this.#language !== undefined && this.#language !== language;
    this.#language = language;
    if (!isOther) return;
    this.#fetched.clear();
    this.#askedAt.clear();
    this.#languageChanges++;
    void this.#fetchDefaults();
  }

  /** Nothing when the value is missing or of another kind; it is then asked for. */
  valueOf<K extends keyof ConfigKinds>(key: string, kind: K): ConfigKinds[K] | undefined {
    const value = this.#read(key, kind);
    if (value === undefined || !this.#fetched.has(key)) this.#want(key);
    return value;
  }

  knows(key: string): boolean {
    return this.#fetched.has(key) || this.#texts.value.has(key);
  }

  /** Takes over what the back end says of some keys: one that it no longer has is forgotten here, too. */
  async keepEntries(entries: Iterable<ConfigEntry>): Promise<void> {
    const texts = new Map(this.#texts.peek());
    for (const { key, value } of entries) {
      if (value === null) texts.delete(key);
      else texts.set(key, value);
      this.#fetched.add(key);
    }
    this.#texts.value = texts;
    const copy = [...texts].filter(([key]) => key !== NEVER_STORED);
    await this.storeData.keepForDevice({ [STORED_COPY]: Object.fromEntries(copy) });
  }

  #read<K extends keyof ConfigKinds>(key: string, kind: K): ConfigKinds[K] | undefined {
    const text = this.#texts.value.get(key);
    if (text === undefined) return undefined;
    try {
      return readConfig[kind](text);
    } catch (error) {
      debugLog(`The configuration's ${key} can't be read as ${kind}`, error);
      return undefined;
    }
  }

  async #restore(): Promise<boolean> {
    const copy = await this.storeData.readForDevice<Record<string, string>>(STORED_COPY);
    if (!copy) return false;
    this.#texts.value = new Map([...Object.entries(copy), ...this.#texts.peek()]);
    return true;
  }

  async #fetchDefaults(): Promise<void> {
    const changes = this.#languageChanges;
    this.#isLoading = true;
    const entries = [...(await fetchDefaultAppConfigs()).values()];
    if (changes !== this.#languageChanges) return;
    this.#isLoading = false;
    const kept = entries.length ? this.keepEntries(entries.filter(({ key }) => key in REGISTRY)) : undefined;
    for (const key of this.#awaited) if (!this.#fetched.has(key)) this.#want(key);
    await kept;
    if (!entries.length) void nextReturn().then(() => this.#fetchDefaults());
  }

  /**
   * Pages read values each time they are drawn, and are drawn again when one arrives: asking anew for a value that
   * stays missing or unreadable would never end.
   */
  #want(key: string): void {
    if (this.#isLoading && key in REGISTRY) {
      this.#awaited.add(key);
      return;
    }
    const now = performance.now();
    if (now - (this.#askedAt.get(key) ?? Number.NEGATIVE_INFINITY) < ASK_AGAIN_AFTER) return;
    this.#askedAt.set(key, now);
    if (this.#wanted.push(key) === 1) queueMicrotask(() => this.#fetchWanted());
  }

  /** One request for all that a page has missed while it was drawn. */
  async #fetchWanted(): Promise<void> {
    const keys = this.#wanted;
    this.#wanted = [];
    const changes = this.#languageChanges;
    const entries = await fetchConfigs(keys);
    if (changes !== this.#languageChanges) return;
    if (entries.size) return this.keepEntries(entries.values());
    await nextReturn();
    for (const key of keys) {
      this.#askedAt.delete(key);
      this.#want(key);
    }
  }
}
