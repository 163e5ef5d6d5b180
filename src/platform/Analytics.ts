import { EventPost, type TrackedEvent } from './EventPost';

const TIMEOUT_MS = 20_000;

/** Tells the analytics service what happens in the app. Without an address it tells nobody. */
export class Analytics {
  /** By which the service knows this app. */
  app: string | undefined;
  #person: { id: string | null } = { id: null };
  #post: EventPost | undefined;

  constructor(private readonly address: string) {
    this.startPerson();
  }

  /** Somebody else uses the app from now on. What has happened before stays the former one's. */
  startPerson(): void {
    const person = { id: null };
    this.#person = person;
    if (!this.address) return;
    this.#post = new EventPost((bundle) => this.#tell({ app: this.app, user: person.id, ...bundle }));
  }

  /** It may come later than the first events. */
  identify(id: string): void {
    this.#person.id = id;
  }

  logEvent(name: string, params: TrackedEvent['params']): void {
    this.#post?.add({ name, params });
  }

  logScreen(screenName: string, screenClass: string): void {
    this.logEvent('screen_view', { screen_name: screenName, screen_class: screenClass });
  }

  flush(): void {
    this.#post?.flush();
  }

  #tell(body: object): Promise<Response> {
    return fetch(`${this.address}/events`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(body),
      keepalive: true,
      signal: AbortSignal.timeout(TIMEOUT_MS),
    });
  }
}
