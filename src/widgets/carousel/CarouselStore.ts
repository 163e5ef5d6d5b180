import { computed, signal } from '@preact/signals';

/** Where a carousel stands. An endless one goes on from its last slide to the first without turning back. */
export class CarouselStore {
  /** `step` counts on past the last slide; the slides lie on the places from `start` on, in their order. */
  #track = signal({ step: 0, start: 0 });
  /** The focus is inside: nothing moves away from beneath it. */
  readonly isInUse = signal(false);
  readonly index = computed(() => modulo(this.#track.value.step, this.length));

  constructor(
    readonly length: number,
    readonly isEndless: boolean,
  ) {
    if (isEndless) this.#track.value = { step: 0, start: -1 };
  }

  get step(): number {
    return this.#track.value.step;
  }

  /** One slide on, or back; at either end of a carousel that isn't endless, nothing moves. */
  moveBy(slides: number): void {
    const step = this.#track.peek().step + slides;
    if (this.isEndless) {
      // Whatever the movement passes must stay where it is until it has passed.
      this.#track.value = { step, start: slides > 0 ? step - (this.length - 2) : step - 1 };
    } else if (step >= 0 && step < this.length) {
      this.#track.value = { step, start: 0 };
    }
  }

  /** To the next slide; from the last to the first, if need be by turning back. */
  playOn(): void {
    if (this.isEndless) this.moveBy(1);
    else this.animateCarouselToItem((this.index.peek() + 1) % this.length);
  }

  /** The shortest way round. */
  animateCarouselToItem(index: number): void {
    const ahead = index - this.index.peek();
    const half = this.length / 2;
    const isShorterRound = this.isEndless && Math.abs(ahead) > half;
    this.moveBy(isShorterRound ? ahead - Math.sign(ahead) * this.length : ahead);
  }

  placeOf(index: number): number {
    const { start } = this.#track.value;
    return start + modulo(index - start, this.length);
  }
}

function modulo(value: number, length: number): number {
  return ((value % length) + length) % length;
}
