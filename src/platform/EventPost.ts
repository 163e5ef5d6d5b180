import { randomUuid } from './deviceId';

export interface TrackedEvent {
  name: string;
  params: Readonly<Record<string, unknown>>;
}

interface EventBundle {
  /** Whoever gets the same one twice drops it: its answer was lost. */
  id: string;
  events: readonly TrackedEvent[];
}

const PAUSE_MS = 20_000;
const LONGEST_PAUSE_MS = 10 * 60_000;
const MOST_TOGETHER = 30;
const MOST_WAITING = 300;

/**
 * Brings an outside service what happens in the app. A request costs a weak network more than what it holds: events go
 * together, and never beside the first page. Those that find no network wait in memory; nobody waits for them.
 */
export class EventPost {
  #waiting: TrackedEvent[] = [];
  #bundle: EventBundle | undefined;
  #pause = PAUSE_MS;
  #timer: ReturnType<typeof setTimeout> | undefined;
  #isSending = false;

  constructor(private readonly send: (bundle: EventBundle) => Promise<{ status: number }>) {}

  add(event: TrackedEvent): void {
    this.#waiting.push(event);
    if (this.#waiting.length > MOST_WAITING) this.#waiting.shift();
    this.plan();
  }

  /** Also for news that are no event, and go with each bundle. */
  plan(): void {
    this.#timer ??= setTimeout(() => this.flush(), this.#pause);
  }

  /** Sends at once what would have to wait: the app may be closed any moment. */
  flush(): void {
    if (!this.#timer) return;
    clearTimeout(this.#timer);
    this.#timer = undefined;
    if (!this.#isSending) void this.#sendNext();
  }

  async #sendNext(): Promise<void> {
    this.#isSending = true;
    this.#bundle ??= { id: randomUuid(), events: this.#waiting.splice(0, MOST_TOGETHER) };
    const isDone = await this.#isTaken(this.#bundle);
    if (isDone) this.#bundle = undefined;
    this.#pause = isDone ? PAUSE_MS : Math.min(2 * this.#pause, LONGEST_PAUSE_MS);
    this.#isSending = false;
    if (this.#bundle || this.#waiting.length) this.plan();
  }

  /** What a service has refused once, it will refuse always: only troubles pass. */
  async #isTaken(bundle: EventBundle): Promise<boolean> {
    try {
      const { status } = await this.send(bundle);
      return status < 500 && status !== 429;
    } catch {
      return false;
    }
  }
}
