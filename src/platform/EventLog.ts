export interface SentEvent {
  name: string;
  params: Readonly<Record<string, unknown>>;
}

const KEPT = 100;

/** The latest events, for tests and for whoever looks for a fault. */
export class EventLog {
  readonly events: SentEvent[] = [];

  add(name: string, params: SentEvent['params']): void {
    this.events.push({ name, params });
    if (this.events.length > KEPT) this.events.shift();
  }
}
