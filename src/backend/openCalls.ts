import { randomUuid } from '../platform/deviceId';

/** How long somebody who got no answer may ask for the same thing once more. */
const LIFETIME_MS = 2 * 60_000;

/** Calls that must not be done twice, while nobody knows their end. */
const openCalls = new Map<string, { id: string; until: number }>();

/** The id under which a call goes: that of the last try, where its answer was lost. */
export function idOfCall(call: string): string {
  const known = openCalls.get(call);
  const id = known && Date.now() < known.until ? known.id : randomUuid();
  leaveOpen(call, id);
  return id;
}

export function leaveOpen(call: string, id: string): void {
  openCalls.set(call, { id, until: Date.now() + LIFETIME_MS });
}

export function closeCall(call: string): void {
  openCalls.delete(call);
}

/** The customer has seen what is true by now: whoever asks for the same thing again wants it anew. */
export function closeAllCalls(): void {
  openCalls.clear();
}
