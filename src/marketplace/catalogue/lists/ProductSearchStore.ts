import { signal } from '@preact/signals';
import { Loaded } from '../../../backend/Loaded';
import type { Container } from '../../../core/Container';
import { Debouncer } from '../../../core/values/Debouncer';
import { MarketplaceService } from '../products/MarketplaceService';
import type { PhysicalShop } from '../products/PhysicalShop';

/** So that nobody begins with an empty page. */
const FIRST_SEARCH = 'Corvane';
const PAUSE_MS = 600;

/** Searches whenever the customer pauses. What was found stays until the newest search has ended. */
export class ProductSearchStore {
  readonly text = signal('');
  readonly shown = signal(this.#find(FIRST_SEARCH));
  readonly #newest = signal(this.shown.peek());
  readonly #pause = new Debouncer(PAUSE_MS);

  constructor(private readonly container: Container) {}

  get isSearching(): boolean {
    return this.#newest.value.isLoading;
  }

  start(): Promise<void> {
    return this.shown.peek().load();
  }

  change(name: string): void {
    this.#pause.debounce(() => this.#search(name));
  }

  dispose(): void {
    this.#pause.cancelDebounce();
  }

  async #search(name: string): Promise<void> {
    const search = this.#find(name);
    this.#newest.value = search;
    await search.load();
    if (search === this.#newest.peek()) this.shown.value = search;
  }

  #find(name: string): Loaded<readonly PhysicalShop[]> {
    return new Loaded(() => this.container.get(MarketplaceService).searchProductsByName(name));
  }
}
