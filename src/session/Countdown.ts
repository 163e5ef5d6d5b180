import { signal } from '@preact/signals';
import { serverNow } from '../core/serverTime';

/** Counts the seconds to a moment. It stays right while the customer is away reading the text message. */
export class Countdown {
  readonly secondsLeft = signal(0);
  #timer: ReturnType<typeof setInterval> | undefined;

  start(seconds: number, onEnd: () => void = () => {}): void {
    const end = serverNow() + seconds * 1000;
    const tick = () => {
      this.secondsLeft.value = Math.max(0, Math.ceil((end - serverNow()) / 1000));
      if (this.secondsLeft.value > 0) return;
      this.stop();
      onEnd();
    };
    this.stop();
    this.#timer = setInterval(tick, 1000);
    tick();
  }

  stop(): void {
    clearInterval(this.#timer);
    this.secondsLeft.value = 0;
  }
}
