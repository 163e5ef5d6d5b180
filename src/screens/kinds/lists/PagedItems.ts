import { signal } from '@preact/signals';
import { defineNative, runScriptSafelyAsync } from '../../../script';
import { tellAuthor } from '../../authors/tellAuthor';
import type { Place } from '../../format/Place';
import type { Reader } from '../../format/useReader';
import type { ScriptContext } from '../../scripts/ScriptContext';
import { type ItemPlace, placesOf } from './itemPlaces';
import { LongWait } from './LongWait';

const PAUSE_MS = 1000;

/** What a script delivers for a list, page by page. */
export class PagedItems {
  readonly places = signal<readonly ItemPlace[]>([]);
  /** Another page, or all of them anew. */
  readonly loading = signal<'more' | 'anew' | null>(null);
  readonly wait = new LongWait();
  #hasMore = true;
  #nextTry = 0;
  #run = 0;
  /** Loaders may note in a variable where they go on. */
  #context: ScriptContext | undefined;
  #count = 0;

  constructor(
    private readonly place: Place,
    readonly loader: string,
    private readonly variableName: string,
    private readonly reader: Reader,
  ) {}

  /** Whether what it shows may be outdated. */
  get isAwaited(): boolean {
    return this.wait.isOn.value || this.reader.isCutOff.value;
  }

  /** For whoever scrolls. An empty page is the end; a loader that fails may be asked again a moment later. */
  async loadMore(): Promise<void> {
    if (this.#hasMore && performance.now() >= this.#nextTry) await this.loadNext();
  }

  /** Appends the next page. There may be one after the end, too: what a search has found since, say. */
  async loadNext(): Promise<void> {
    if (!this.loading.peek()) await this.#load(this.places.peek());
  }

  /** What is shown stays until the first page is there. */
  async restart(): Promise<void> {
    this.#context = undefined;
    await this.#load([]);
  }

  async #load(before: readonly ItemPlace[]): Promise<void> {
    const run = ++this.#run;
    const isAnew = before.length < this.places.peek().length;
    this.loading.value = isAnew ? 'anew' : 'more';
    if (isAnew) this.wait.begin();
    this.#count = before.length;
    this.#context ??= this.#makeContext();
    const context = this.#context;
    const { interpreter, asyncInterpreter } = context;
    const page = await this.reader.run(asyncInterpreter, () =>
      runScriptSafelyAsync(this.loader, { interpreter, asyncInterpreter }, { _size: before.length }),
    );
    if (run !== this.#run) return;
    const isMissing = !Array.isArray(page) && this.reader.isCutOff.peek();
    if (Array.isArray(page)) {
      const shown = before.length ? [] : this.places.peek();
      this.places.value = [...before, ...placesOf(page, this.place, this.variableName, shown)];
      this.#count = this.places.peek().length;
      this.#hasMore = page.length > 0;
    } else if (!isMissing) {
      // What was found before may answer another question: the trips of another day, say.
      this.places.value = before;
      if (import.meta.env.DEV && page !== null) {
        tellAuthor(context.data.page.code, 'a list got something that is no list', this.loader);
      }
    }
    this.#nextTry = Array.isArray(page) ? 0 : performance.now() + PAUSE_MS;
    this.loading.value = null;
    // Until the network is back, the former things stay as outdated ones: somebody may be typing in them.
    if (!isMissing) this.wait.end();
  }

  #makeContext(): ScriptContext {
    const context = this.place.context.inner();
    defineNative(context.interpreter, '_data_size', () => this.#count);
    return context;
  }
}
