import type { ScriptNative } from '../evaluator/Interpreter';

/** What every interpreter made from now on can call. */
export const sharedBuiltins = new Map<string, ScriptNative>();

/** Those of them that act on nothing outside the script. */
export const pureBuiltins = new Map<string, ScriptNative>();

/**
 * Replaces any built-in of that name. Mark a function as pure only if it touches no PIN, store, screen,
 * device or network: the pure ones may be called from texts that a customer has typed, such as a search word.
 */
export function registerBuiltin(name: string, native: ScriptNative, { pure = false } = {}): void {
  sharedBuiltins.set(name, native);
  if (pure) pureBuiltins.set(name, native);
  else pureBuiltins.delete(name);
}
