import { signal } from '@preact/signals';

/** By the address at which the app asks them, such as "/trx/12" for a withdrawal. */
const open = signal<readonly string[]>([]);

/** Whether the customer is being asked about a payment that somebody else has begun, and waits for. */
export function isAsking(): boolean {
  return open.value.length > 0;
}

/** Whether it is what a link leads to. */
export function isAskedAt(path: string): boolean {
  return open.value.some((address) => path.endsWith(address));
}

/**
 * Home, a message and the phone's notification all lead to the same question: it opens once, and stays open until what has
 * come of the payment is noted.
 */
export async function askOnce(address: string, ask: () => Promise<unknown>): Promise<void> {
  if (open.peek().includes(address)) return;
  open.value = [...open.peek(), address];
  try {
    await ask();
  } finally {
    open.value = open.peek().filter((each) => each !== address);
  }
}
