import { computed, type ReadonlySignal, signal } from '@preact/signals';
import { afterFrame } from '../../platform/frames';

const MOST_ROUNDS = 2;

/**
 * Scripts that follow a build may change the page's state, and so cause the next one. A few such rounds let the page
 * settle; without an end to them it would work, and call its servers, for as long as it is open.
 */
export class Settling {
  readonly #running = signal(0);
  #acts = 0;

  /** The customer has changed something, or time has: whatever follows from that is no echo. */
  noteAct(): void {
    this.#acts++;
  }

  /** Runs such a script. Builds until the next frame after it count as its echo. */
  async run<T>(script: () => Promise<T>): Promise<T> {
    this.#running.value++;
    try {
      return await script();
    } finally {
      afterFrame(() => this.#running.value--);
    }
  }

  /**
   * For one element: the last build that its script is to follow. What it has left out may have brought something new all
   * the same: it catches up once all scripts rest, and leaves out what comes of that.
   */
  follow(builds: ReadonlySignal<number>): ReadonlySignal<number> {
    let followed = builds.peek();
    let seen = followed;
    let rounds = 0;
    let acts = this.#acts;
    let mayCatchUp = true;
    return computed(() => {
      const build = builds.value;
      const isAtRest = this.#running.value === 0;
      if (build !== seen) {
        const isEcho = !isAtRest && acts === this.#acts;
        rounds = isEcho ? rounds + 1 : 0;
        acts = this.#acts;
        seen = build;
      }
      const isInTime = rounds <= MOST_ROUNDS;
      if (isInTime || (isAtRest && mayCatchUp)) {
        followed = build;
        mayCatchUp = isInTime;
      }
      return followed;
    });
  }
}
