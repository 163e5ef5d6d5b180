import { batch, computed, signal } from '@preact/signals';

/** Whether there is something to look at, or to listen to. */
export type MediaState = 'loading' | 'ready' | 'failed';

/** Where a story stands: it goes through its slides, and waits for each until it can be seen. */
export class StoryPlayback {
  /** Each start has a number of its own, also when the same slide starts anew. */
  readonly shown = signal({ position: 0, start: 0 });
  readonly media = signal<MediaState>('loading');
  /** Of a film or a sound, in seconds. */
  readonly length = signal<number | undefined>(undefined);
  /** A finger lies on it, or the customer is sharing it. */
  readonly isHeld = signal(false);
  /** Off while another story or anything else is in front. */
  readonly isInSight = signal(false);
  readonly isPlaying = computed(() => this.isInSight.value && !this.isHeld.value);
  readonly isMoving = computed(() => this.isPlaying.value && this.media.value === 'ready');
  #hasEnded = false;

  constructor(
    private readonly countSlides: () => number,
    private readonly onEnd: () => void,
  ) {}

  next(): void {
    const { position } = this.shown.peek();
    if (position + 1 < this.countSlides()) this.#show(position + 1);
    else this.#end();
  }

  /** From the first slide there is no way back: it starts anew. */
  previous(): void {
    this.#show(Math.max(0, this.shown.peek().position - 1));
  }

  /** Who comes back to a story that has ended sees it from the start. */
  setInSight(isInSight: boolean): void {
    if (isInSight && this.#hasEnded) this.#show(0);
    this.isInSight.value = isInSight;
  }

  async whileHeld(work: () => Promise<unknown>): Promise<void> {
    this.isHeld.value = true;
    try {
      await work();
    } finally {
      this.isHeld.value = false;
    }
  }

  #show(position: number): void {
    this.#hasEnded = false;
    batch(() => {
      this.media.value = 'loading';
      this.length.value = undefined;
      this.shown.value = { position, start: this.shown.peek().start + 1 };
    });
  }

  #end(): void {
    this.#hasEnded = true;
    this.onEnd();
  }
}
