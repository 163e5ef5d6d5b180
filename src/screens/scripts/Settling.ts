import { computed, type ReadonlySignal, signal } from '@preact/signals';
import { afterFrame } from '../../platform/frames';
import type { ScriptStateStore } from './ScriptStateStore';

const MOST_ROUNDS = 2;

/** For an element with a script that runs at each build. */
export interface Follower {
  /** The last build that its script is to follow. */
  readonly build: ReadonlySignal<number>;
  /** Runs that script. */
  run<T>(script: () => Promise<T>): Promise<T>;
}

/**
 * Scripts that follow a build may change the page's state, and so cause the next one. A few such rounds let the page
 * settle; without an end to them it would work, and call its servers, for as long as it is open.
 */
export class Settling {
  /** Scripts under way. Builds until the next frame after one count as its echo. */
  #running = 0;
  /** A page may have hundreds of followers: all that they hear of is the first script and the last. */
  readonly #isAtRest = signal(true);
  #acts = 0;

  constructor(private readonly state: ScriptStateStore) {}

  /** The customer has changed something: whatever follows from that is no echo. */
  noteAct(): void {
    this.#acts++;
  }

  /**
   * An element whose script changes nothing has no echo: it follows every build, whatever else is awaited. What another
   * has left out may have brought something new all the same: it catches up once all scripts rest.
   */
  follow(builds: ReadonlySignal<number>): Follower {
    let followed = builds.peek();
    let seen = followed;
    let rounds = 0;
    let acts = this.#acts;
    let mayCatchUp = true;
    let running = 0;
    let hasChanged = false;
    const last = computed(() => {
      const build = builds.value;
      const isAtRest = this.#isAtRest.value;
      if (build !== seen) {
        const mayBeEcho = running > 0 || hasChanged;
        const isEcho = mayBeEcho && !isAtRest && acts === this.#acts;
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
    const run = async <T>(script: () => Promise<T>): Promise<T> => {
      const { changes } = this.state;
      running++;
      this.#running++;
      this.#isAtRest.value = false;
      try {
        return await script();
      } finally {
        hasChanged = changes !== this.state.changes;
        afterFrame(() => {
          running--;
          this.#isAtRest.value = --this.#running === 0;
        });
      }
    };
    return { build: last, run };
  }
}
