import type { StoreData } from '../../core/StoreData';
import { type Fields, isRecord } from '../../core/values/fieldReaders';
import { fromScript, toScript } from '../../script';

/** Opens the customer's account or session. */
const SECRET = /pin|puk|token|secret|password|otp|key|authorization/i;

/** The app's store, which pages from outside may read and change: all but what opens the customer's account. */
export function storeForScripts(store: StoreData): Map<string, unknown> {
  const { liveState } = store;
  return new Map([
    ['data', new StoreView(store.data, (name, value) => void store.keepForCustomer({ [name]: value }))],
    ['tmp', new StoreView(liveState.toRecord(), (name, value) => liveState.setLiveValue(name, value))],
  ]);
}

/** What a script writes into it goes into the store as well. */
class StoreView extends Map<unknown, unknown> {
  readonly #write: (name: string, value: unknown) => void;

  constructor(values: Fields, write: (name: string, value: unknown) => void) {
    super();
    this.#write = write;
    for (const [name, value] of Object.entries(withoutSecrets(values))) super.set(name, toScript(value));
  }

  override set(name: unknown, value: unknown): this {
    if (typeof name !== 'string' || SECRET.test(name)) throw new TypeError('Scripts may not change this');
    this.#write(name, fromScript(value));
    return super.set(name, value);
  }
}

function withoutSecrets(values: Fields): Fields {
  const open = Object.entries(values).filter(([name]) => !SECRET.test(name));
  return Object.fromEntries(
    open.map(([name, value]) => [name, isRecord(value) ? withoutSecrets(value) : value]),
  );
}
