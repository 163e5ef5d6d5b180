import { showNetworkBanner } from './networkBanner';

const PERIOD = 30_000;
const TOLERATED = 12;

/** Tells the customer when too many calls get no answer. */
export class FailureWatch {
  #failures = 0;

  constructor() {
    setInterval(() => this.#look(), PERIOD);
  }

  count(): void {
    this.#failures += 1;
  }

  #look(): void {
    if (this.#failures > TOLERATED) showNetworkBanner('other');
    this.#failures = 0;
  }
}
