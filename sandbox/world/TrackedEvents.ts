interface Bundle {
  id: string;
  profile?: Record<string, unknown>;
  events: { name: string; params: Record<string, unknown> }[];
}

/** What the analytics and push services have been told, and of whom: they know customers by an id only. */
export class TrackedEvents {
  all: { service: 'analytics' | 'push'; user: string | null; name: string; params: object }[] = [];
  readonly profiles = new Map<string | null, Record<string, unknown>>();
  #bundles = new Set<string>();

  take(service: 'analytics' | 'push', user: string | null, { id, profile, events }: Bundle): void {
    // The answer to the first one was lost.
    if (this.#bundles.has(id)) return;
    this.#bundles.add(id);
    this.all.push(...events.map((event) => ({ service, user, ...event })));
    if (profile) this.profiles.set(user, profile);
  }
}
