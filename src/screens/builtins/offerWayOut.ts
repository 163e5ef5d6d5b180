import type { CallerScope, Interpreter } from '../../script';
import { groundOf } from '../scripts/Ground';

const PATIENCE = 3;

/** How often each run has said what. */
const said = new WeakMap<object, Map<string, number>>();

/**
 * After a word that the customer has read, or left by "back". A script may ask until there is an answer, and say each
 * time that there is none: "back" then leads out of its page.
 */
export function offerWayOut(
  interpreter: Interpreter,
  { run }: CallerScope,
  { text, isRead }: { text: string; isRead: boolean },
): void {
  const words = said.get(run) ?? new Map<string, number>();
  const times = (words.get(text) ?? 0) + 1;
  said.set(run, words.set(text, times));
  if (times >= PATIENCE && !isRead) groundOf(interpreter)?.abandon();
}
