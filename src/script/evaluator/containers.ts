/*
 * Decides which script values can be indexed, and reads and writes their items.
 */
import { ScriptError } from '../ScriptError';
import { mapKey } from '../values/mapKey';

/** Only these can be indexed. Host objects stay closed, so no script reaches their members. */
type Container = unknown[] | Map<unknown, unknown>;

export function isContainer(value: unknown): value is Container {
  return Array.isArray(value) || value instanceof Map;
}

export function readItem(container: Container, index: unknown): unknown {
  if (!Array.isArray(container)) return container.get(mapKey(index)) ?? null;
  // Texts such as "length" are no positions, so they give null instead of the array's member.
  return typeof index === 'number' ? (container[index] ?? null) : null;
}

/**
 * A map takes new keys, but a list doesn't grow: l[1] = 2 on [1] throws.
 */
export function writeItem(container: Container, index: unknown, value: unknown): void {
  if (!Array.isArray(container)) container.set(mapKey(index), value);
  else if (typeof index === 'number' && index in container) container[index] = value;
  else throw new ScriptError('No such position in the list');
}
