import { afterFrame } from '../../platform/frames';

const MOST_ROUNDS = 2;

/**
 * Scripts that follow a build may change the page's state, and so cause the next one. A few such rounds let the page
 * settle; without an end to them it would work, and call its servers, for as long as it is open.
 */
export class Settling {
  #running = 0;
  #acts = 0;

  /** The customer has changed something: whatever follows from that is no echo. */
  noteAct(): void {
    this.#acts++;
  }

  /** Runs such a script. Builds until the next frame after it count as its echo. */
  async run<T>(script: () => Promise<T>): Promise<T> {
    this.#running++;
    try {
      return await script();
    } finally {
      afterFrame(() => this.#running--);
    }
  }

  /** For one element: tells at each build whether its script is to follow it. */
  makeGate(): () => boolean {
    let rounds = 0;
    let acts = this.#acts;
    return () => {
      const isEcho = this.#running > 0 && acts === this.#acts;
      rounds = isEcho ? rounds + 1 : 0;
      acts = this.#acts;
      return rounds <= MOST_ROUNDS;
    };
  }
}
