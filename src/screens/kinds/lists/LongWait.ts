import { signal } from '@preact/signals';

const MOMENT_MS = 400;

/** Tells when something takes more than a moment: what comes sooner needs no sign, which would only flicker. */
export class LongWait {
  readonly isLong = signal(false);
  #timer: ReturnType<typeof setTimeout> | undefined;

  begin(): void {
    this.#timer ??= setTimeout(() => {
      this.isLong.value = true;
    }, MOMENT_MS);
  }

  end(): void {
    clearTimeout(this.#timer);
    this.#timer = undefined;
    this.isLong.value = false;
  }
}
