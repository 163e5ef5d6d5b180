import { signal } from '@preact/signals';

type Move = 'back' | 'forward' | 'reload';

/**
 * What the app can know of a page from another site: when it has loaded, and how often. Its steps lie in the browser's
 * own history, where the phone's back gesture takes them too.
 */
export class WebPageStore {
  readonly url: URL;
  readonly isLoading = signal(true);
  readonly stepsBehind = signal(0);
  readonly stepsAhead = signal(0);
  #move: Move | undefined;
  #hasLoaded = false;

  constructor(address: string) {
    this.url = new URL(address);
  }

  /** The browser shows no other pages within a secure app. */
  get isSecure(): boolean {
    return this.url.protocol === 'https:';
  }

  begin(move: Move): void {
    this.#move = move;
    this.isLoading.value = true;
  }

  loaded(): void {
    const step = this.#hasLoaded ? STEPS[this.#move ?? 'link'] : 0;
    this.stepsAhead.value = this.#move ? this.stepsAhead.value - step : 0;
    this.stepsBehind.value += step;
    this.#move = undefined;
    this.#hasLoaded = true;
    this.isLoading.value = false;
  }
}

const STEPS = { link: 1, forward: 1, back: -1, reload: 0 };
