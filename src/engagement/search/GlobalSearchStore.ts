import { computed, signal } from '@preact/signals';
import { PushEnvironment, trackEvent } from '../../backend/tracking';
import { MiniServices } from '../../catalogue/MiniServices';
import type { Container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { Debouncer } from '../../core/values/Debouncer';
import { findableServices } from './findableServices';
import { serviceMatcher } from './serviceMatcher';

const PAUSE_MS = 1000;

/** Finds services by their name once the customer pauses. */
export class GlobalSearchStore {
  readonly text = signal('');
  /** What is looked for already. */
  readonly keyword = signal('');
  readonly #pause = new Debouncer(PAUSE_MS);
  readonly shown = computed(() => {
    return findableServices(this.container).filter(serviceMatcher(this.keyword.value));
  });

  constructor(private readonly container: Container) {}

  start(): void {
    void this.container.get(MiniServices).load();
  }

  change(keyword: string): void {
    this.#pause.debounce(() => this.#search(keyword));
  }

  dispose(): void {
    this.#pause.cancelDebounce();
  }

  #search(keyword: string): void {
    this.keyword.value = keyword;
    const { ownNumber: msisdn } = this.container.get(StoreData);
    if (keyword) trackEvent('home_searched_keyword', { msisdn, keyword }, PushEnvironment.FIREBASE);
  }
}
