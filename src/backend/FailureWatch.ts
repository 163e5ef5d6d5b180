import { showNetworkBanner } from './networkBanner';

const PERIOD = 30_000;
const TOLERATED = 12;

/** Tells the customer when too many calls get no answer. */
export class FailureWatch {
  #failureCount = 0;

  constructor() {
    setInterval(() => this.#look(), PERIOD);
  }

  count(): void {
    this.#failureCount += 1;
  }

  #look(): void {
    if (this.#failureCount > TOLERATED) showNetworkBanner('other');
    this.#failureCount = 0;
  }
}
