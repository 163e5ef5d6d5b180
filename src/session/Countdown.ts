import { signal } from '@preact/signals';

/** Counts the seconds to a moment. It stays right while the customer is away reading the text message. */
export class Countdown {
  readonly secondsLeft = signal(0);
  #timer: ReturnType<typeof setInterval> | undefined;

  start(seconds: number, onEnd: () => void = () => {}): void {
    const secondsSince = stopwatch();
    const tick = () => {
      this.secondsLeft.value = Math.max(0, Math.ceil(seconds - secondsSince()));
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

/** The phone's clock may be set back, and the browser's own stands still while the phone sleeps. */
function stopwatch(): () => number {
  const [clock, runtime] = [Date.now(), performance.now()];
  return () => Math.max(Date.now() - clock, performance.now() - runtime) / 1000;
}
