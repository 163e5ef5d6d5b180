import type { StoreData } from '../../core/StoreData';
import { type Fields, fieldsOf, isRecord } from '../../core/values/fieldReaders';
import { isSecretName, withoutSecrets } from '../../core/values/withoutSecrets';
import { fromScript, toScript } from '../../script';

/** A record of the store. Nothing is written to take a value away. */
interface Source {
  names(): readonly string[];
  read(name: string): unknown;
  write(name: string, value: unknown): void;
}

const views = new WeakMap<StoreData, Map<string, unknown>>();

/** The app's store, which pages from outside may read and change: all but what opens the customer's account. */
export function storeForScripts(store: StoreData): Map<string, unknown> {
  const { liveState } = store;
  const view =
    views.get(store) ??
    new Map([
      [
        'data',
        new StoreView({
          names: () => Object.keys(store.data),
          read: (name) => store.data[name],
          write: (name, value) => void store.keepForCustomer({ [name]: value }),
        }),
      ],
      [
        'tmp',
        new StoreView({
          names: () => Object.keys(liveState.toRecord()),
          read: (name) => liveState.getLiveValue(name),
          write: (name, value) => liveState.setLiveValue(name, value),
        }),
      ],
    ]);
  views.set(store, view);
  return view;
}

/** Scripts find in it what the store holds at that moment, and what they change in it changes in the store. */
class StoreView extends Map<unknown, unknown> {
  readonly #source: Source;

  constructor(source: Source) {
    super();
    this.#source = source;
  }

  override get size(): number {
    return this.#now().size;
  }

  override has(name: unknown): boolean {
    return this.get(name) !== undefined;
  }

  override get(name: unknown): unknown {
    if (typeof name !== 'string' || isSecretName(name)) return undefined;
    const value = this.#source.read(name);
    if (value === undefined) return undefined;
    if (value instanceof RegExp) return value.source;
    return isRecord(value) ? new StoreView(this.#within(name)) : toScript(withoutSecrets(value));
  }

  override set(name: unknown, value: unknown): this {
    this.#write(name, fromScript(value ?? null));
    return this;
  }

  override delete(name: unknown): boolean {
    const isThere = this.has(name);
    if (isThere) this.#write(name, undefined);
    return isThere;
  }

  override clear(): void {
    for (const name of this.#now().keys()) this.delete(name);
  }

  override keys() {
    return this.#now().keys();
  }

  override values() {
    return this.#now().values();
  }

  override entries() {
    return this.#now().entries();
  }

  override [Symbol.iterator]() {
    return this.entries();
  }

  override forEach(visit: (value: unknown, name: unknown, map: Map<unknown, unknown>) => void): void {
    this.#now().forEach(visit);
  }

  #write(name: unknown, value: unknown): void {
    if (typeof name !== 'string' || isSecretName(name)) throw new TypeError('Scripts may not change this');
    this.#source.write(name, value);
  }

  #now(): Map<unknown, unknown> {
    const all = this.#source.names().map((name) => [name, this.get(name)] as const);
    return new Map(all.filter(([, value]) => value !== undefined));
  }

  #within(name: string): Source {
    const record = (): Fields => fieldsOf(this.#source.read(name));
    return {
      names: () => Object.keys(record()),
      read: (inner) => (Object.hasOwn(record(), inner) ? record()[inner] : undefined),
      write: (inner, value) =>
        this.#source.write(name, Object.fromEntries([...Object.entries(record()), [inner, value]])),
    };
  }
}
