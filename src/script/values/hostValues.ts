import { isNumber, numberOf } from './numbers';

/** A script's values, as the rest of the app knows them: plain objects in place of maps, plain numbers. */
export function fromScript(value: unknown): unknown {
  if (isNumber(value)) return typeof value === 'bigint' ? String(value) : numberOf(value);
  if (Array.isArray(value)) return value.map(fromScript);
  if (!(value instanceof Map)) return value;
  // Unlike an assignment, it makes a plain entry of "__proto__" too.
  return Object.fromEntries(Array.from(value, ([key, part]) => [String(key), fromScript(part)]));
}

/** What the app knows, so that a script can read it: maps in place of plain objects. Anything else stays closed. */
export function toScript(value: unknown): unknown {
  if (value === undefined) return null;
  if (Array.isArray(value)) return value.map(toScript);
  if (!isPlainObject(value)) return value;
  return new Map(Object.entries(value).map(([key, part]) => [key, toScript(part)]));
}

function isPlainObject(value: unknown): value is object {
  if (typeof value !== 'object' || value === null) return false;
  const prototype = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
}
