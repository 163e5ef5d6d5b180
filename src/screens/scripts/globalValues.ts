import { ScriptStateStore } from './ScriptStateStore';

/** What the scripts of all pages share for as long as the customer stays signed in. */
export const globalValues = new Map<unknown, unknown>();

const namedStates = new Map<string, ScriptStateStore>();

export function namedState(name: string): ScriptStateStore {
  const state = namedStates.get(name) ?? new ScriptStateStore();
  namedStates.set(name, state);
  return state;
}

/** The next customer must not read the last one's. */
export function forgetGlobalValues(): void {
  globalValues.clear();
  namedStates.clear();
}
