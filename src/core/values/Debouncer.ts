/** Waits until nothing new has come for a while, as with a search that follows what is typed. */
export class Debouncer {
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly delayMs: number) {}

  /** Takes the place of whatever still waits. */
  debounce(action: () => unknown): void {
    this.cancelDebounce();
    this.#timer = setTimeout(action, this.delayMs);
  }

  /** For the `dispose` of the store that owns it. */
  cancelDebounce(): void {
    clearTimeout(this.#timer);
  }
}
