import { signal } from '@preact/signals';

const MOMENT_MS = 400;

/** Tells when something takes more than a moment: what comes sooner needs no sign, which would only flicker. */
export class LongWait {
  /** From the start: who waits for something does so at once. */
  readonly isOn = signal(true);
  readonly isLong = signal(false);
  #timer: ReturnType<typeof setTimeout> | undefined;

  begin(): void {
    this.isOn.value = true;
    this.#timer ??= setTimeout(() => {
      this.isLong.value = true;
    }, MOMENT_MS);
  }

  end(): void {
    clearTimeout(this.#timer);
    this.#timer = undefined;
    this.isLong.value = false;
    this.isOn.value = false;
  }
}
