import { afterFrame, beforeFrame } from '../../platform/frames';

/** In how many frames in a row something has happened. */
export class FrameCount {
  #count = 0;
  #isNoted = false;
  #cancel = () => {};

  note(): number {
    if (this.#isNoted) return this.#count;
    this.#isNoted = true;
    this.#cancel();
    this.#cancel = beforeFrame(() => {
      this.#isNoted = false;
      this.#cancel = afterFrame(() => this.reset());
    });
    return ++this.#count;
  }

  reset(): void {
    this.#count = 0;
  }
}
