import type { JsonStore } from './JsonStore';

const STORED_AS = 'device-id';

/** This installation's own number: made once, and kept apart from the session, which a sign-out empties. */
export async function deviceId(store: JsonStore): Promise<string> {
  const made = randomUuid();
  try {
    // A full device can still read: with another number each right PIN would be refused, until the account is blocked.
    return String(
      (await store.read(STORED_AS)) ?? (await store.update(STORED_AS, (stored) => stored ?? made)),
    );
  } catch {
    // A browser that stores nothing gets a new one with each start.
    return made;
  }
}

/** `crypto.randomUUID` is missing on pages from a plain http address. */
export function randomUuid(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  bytes[6] = (bytes[6]! & 0x0f) | 0x40;
  bytes[8] = (bytes[8]! & 0x3f) | 0x80;
  const digits = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  return digits.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}
