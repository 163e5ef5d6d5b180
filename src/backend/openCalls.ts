import { randomUuid } from '../platform/deviceId';

/** How long somebody who got no answer may ask for the same thing once more. */
const LIFETIME_MS = 2 * 60_000;

interface OpenCall {
  id: string;
  until: number;
  /** The next list that loads tells what became of it. */
  isListed: boolean;
}

/** Calls that must not be done twice, while nobody knows their end. */
const openCalls = new Map<string, OpenCall>();

/** The id under which a call goes: that of the last try, where its answer was lost. */
export function idOfCall(call: string, isListed: boolean): string {
  const known = openCalls.get(call);
  const id = known && Date.now() < known.until ? known.id : randomUuid();
  leaveOpen(call, id, isListed);
  return id;
}

export function leaveOpen(call: string, id: string, isListed: boolean): void {
  openCalls.set(call, { id, until: Date.now() + LIFETIME_MS, isListed });
}

export function closeCall(call: string): void {
  openCalls.delete(call);
}

/** The customer has seen what is true by now: whoever asks for the same thing again wants it anew. */
export function closeListedCalls(): void {
  for (const [call, { isListed }] of openCalls) if (isListed) openCalls.delete(call);
}
