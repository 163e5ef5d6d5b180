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
  /**
   * From the first step on nobody knows whose page is shown: the browser doesn't tell. Not even "back" is sure to lead to
   * the first one, since pages can send the customer on meanwhile.
   */
  readonly isElsewhere = signal(false);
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
    if (step !== 0) this.isElsewhere.value = true;
    this.#move = undefined;
    this.#hasLoaded = true;
    this.isLoading.value = false;
  }
}

const STEPS = { link: 1, forward: 1, back: -1, reload: 0 };
