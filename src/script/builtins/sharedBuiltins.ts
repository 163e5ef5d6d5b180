import type { ScriptNative } from '../evaluator/Interpreter';

type Table = ReadonlyMap<string, ScriptNative>;

/** Never changed, only replaced: an interpreter keeps the table that it was made with. */
let all: Table = new Map();
let pureOnes: Table = new Map();

/** What every interpreter made from now on can call. */
export const sharedBuiltins = (): Table => all;

/** Those of them that act on nothing outside the script. */
export const pureBuiltins = (): Table => pureOnes;

/**
 * Replaces any built-in of that name. Mark a function as pure only if it touches no PIN, store, screen,
 * device or network: the pure ones may be called from texts that a customer has typed, such as a search word.
 */
export function registerBuiltin(name: string, native: ScriptNative, { pure = false } = {}): void {
  all = new Map(all).set(name, native);
  const others = [...pureOnes].filter(([other]) => other !== name);
  pureOnes = new Map(pure ? [...others, [name, native]] : others);
}
