import { isTroubleOver, showNetworkBanner } from './networkBanner';

const PERIOD = 30_000;
const TOLERATED = 12;

/** Tells the customer when too many calls get no answer, also where others do, unless that is over by then. */
export class FailureWatch {
  #failureCount = 0;
  #lastFailureAt = 0;

  constructor() {
    setInterval(() => this.#look(), PERIOD);
  }

  count(): void {
    this.#failureCount += 1;
    this.#lastFailureAt = performance.now();
  }

  #look(): void {
    if (this.#failureCount > TOLERATED && !isTroubleOver(this.#lastFailureAt)) showNetworkBanner('other');
    this.#failureCount = 0;
  }
}
