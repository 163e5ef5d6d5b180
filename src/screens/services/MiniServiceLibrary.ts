import { signal } from '@preact/signals';
import type { MiniServices } from '../../catalogue/MiniServices';
import { debugLog } from '../../core/debugLog';
import { fieldsOf } from '../../core/values/fieldReaders';
import { inTime } from '../../core/values/inTime';
import type { JsonStore } from '../../platform/JsonStore';
import {
  type MiniServiceRecord,
  miniServiceToJson,
  readMiniService,
  readMiniServices,
  readTranslations,
  type Translations,
} from './MiniServiceRecord';
import type { PlatformClient } from './PlatformClient';

const MOST_KNOWN = 1000;
/** What the operator publishes reaches customers who have the app open within this time. */
const FRESH_MS = 60_000;

interface PagesOfService {
  records: readonly MiniServiceRecord[];
  askedAt: number;
}

/**
 * The services, pages and script libraries that the platform has delivered. The services also lie on the device: menus
 * show them at once, and what the platform answers serves whatever opens next.
 */
export class MiniServiceLibrary {
  readonly #translation = signal<Translations>({});
  readonly #known = new Map<string, MiniServiceRecord>();
  readonly #pages = new Map<string, PagesOfService>();
  #restoring: Promise<unknown> | undefined;
  #starting: Promise<void> | undefined;
  #askedAt = Number.NEGATIVE_INFINITY;

  constructor(
    private readonly client: PlatformClient,
    private readonly device: JsonStore,
    private readonly menus: MiniServices,
  ) {}

  /** The texts that all pages share. They may arrive while one is open. */
  get translation(): Translations {
    return this.#translation.value;
  }

  /** Settles once there is something to show, or once it is known that there is nothing. Never fails. */
  start(): Promise<void> {
    if (!isFresh(this.#askedAt)) this.#starting = undefined;
    this.#starting ??= this.#start().finally(() => {
      // An empty shelf is worth another look.
      if (this.menus.list.peek().length === 0) this.#starting = undefined;
    });
    return this.#starting;
  }

  /** The platform may have something else for the next customer. */
  askAnew(): void {
    this.#askedAt = Number.NEGATIVE_INFINITY;
  }

  /** All that has come is outdated. */
  forget(): void {
    this.#known.clear();
    this.#pages.clear();
    this.askAnew();
  }

  /** A service or page that is here already. */
  recall(code: string): MiniServiceRecord | undefined {
    return this.#known.get(code);
  }

  /** The record of a service or page, null when the platform knows none. Fails when nobody can tell. */
  async findMiniService(code: string): Promise<MiniServiceRecord | null> {
    return this.#known.get(code) ?? (await this.#fetchOne(code));
  }

  /** Brings a service's pages, so that its scripts find them by their codes. Never fails. */
  async loadPages(service: string): Promise<void> {
    const known = this.#pages.get(service);
    if (known && isFresh(known.askedAt)) return;
    const loading = this.#attempt(async () => {
      const records = readMiniServices(await this.client.read(`${service}/pages`));
      this.#pages.set(service, { records, askedAt: performance.now() });
      const codes = records.map(({ code }) => code);
      this.menus.pages.value = new Map([...this.menus.pages.peek(), [service, codes]]);
      this.#remember(records);
    });
    if (!known) await loading;
  }

  /** Whoever looks at very many services need not keep them all. */
  unloadPages(service: string): void {
    if (this.#known.size <= MOST_KNOWN) return;
    for (const { code } of this.#pages.get(service)?.records ?? []) this.#known.delete(code);
    this.#pages.delete(service);
  }

  async #start(): Promise<void> {
    this.#askedAt = performance.now();
    this.#restoring ??= this.#restore();
    await this.#restoring;
    const refreshed = Promise.all([
      // The texts that all pages share may arrive while one is open.
      inTime(this.#attempt(() => this.#fetchManifest())),
      this.#attempt(() => this.#fetchServices()),
    ]);
    if (this.menus.list.peek().length === 0) await refreshed;
  }

  async #restore(): Promise<unknown> {
    const { appId } = this.client;
    const restore = (name: string, take: (value: unknown) => void) =>
      this.#attempt(async () => {
        const kept = await this.device.read(name);
        if (kept !== undefined) take(kept);
      });
    return Promise.all([
      restore(appId, (manifest) => this.#takeManifest(manifest)),
      restore(`${appId}_pages`, (services) => this.#takeServices(readMiniServices(services))),
      restore(`${appId}_libraries`, (libraries) => this.#remember(readMiniServices(libraries))),
    ]);
  }

  async #fetchManifest(): Promise<void> {
    const manifest = await this.client.read('info');
    this.#takeManifest(manifest);
    await this.#keep('', manifest);
  }

  async #fetchServices(): Promise<void> {
    const services = readMiniServices(await this.client.read('services'));
    this.#takeServices(services);
    await this.#keep('_pages', services.map(miniServiceToJson));
    // No menu waits for them, and a page that needs one asks for it.
    void this.#attempt(() => this.#fetchLibraries());
  }

  async #fetchLibraries(): Promise<void> {
    const libraries = readMiniServices(await this.client.read('libs'));
    this.#remember(libraries);
    await this.#keep('_libraries', libraries.map(miniServiceToJson));
  }

  async #fetchOne(code: string): Promise<MiniServiceRecord | null> {
    const answer = await this.client.find(`services/${encodeURIComponent(code)}`);
    if (answer === null) return null;
    const record = readMiniService(answer);
    this.#known.set(code, record);
    return record;
  }

  #takeManifest(manifest: unknown): void {
    const { translation } = fieldsOf(manifest);
    this.#translation.value = readTranslations(typeof translation === 'string' ? translation : undefined);
  }

  #takeServices(services: readonly MiniServiceRecord[]): void {
    this.#remember(services);
    this.menus.list.value = services;
  }

  #remember(records: readonly MiniServiceRecord[]): void {
    for (const record of records) this.#known.set(record.code, record);
  }

  async #keep(name: string, value: unknown): Promise<void> {
    await this.device.update(this.client.appId + name, () => value);
  }

  async #attempt(work: () => Promise<unknown>): Promise<void> {
    try {
      await work();
    } catch (error) {
      debugLog('The mini-services stay as they were', error);
    }
  }
}

function isFresh(askedAt: number): boolean {
  return performance.now() - askedAt < FRESH_MS;
}
