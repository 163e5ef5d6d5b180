import { ScriptError } from '../ScriptError';
import { isNumber, numberOf } from './numbers';

/** A list that holds another one twice, which does the same in turn, would never end. */
const MOST_VALUES = 2_000_000;

type Convert = (value: unknown) => unknown;

/** A script's values, as the rest of the app knows them: plain objects in place of maps, plain numbers. */
export const fromScript = withAnEnd((value, inner) => {
  if (isNumber(value)) return typeof value === 'bigint' ? String(value) : numberOf(value);
  if (Array.isArray(value)) return value.map(inner);
  if (!(value instanceof Map)) return value;
  // Unlike an assignment, it makes a plain entry of "__proto__" too.
  return Object.fromEntries(Array.from(value, ([key, part]) => [String(key), inner(part)]));
});

/** What the app knows, so that a script can read it: maps in place of plain objects. Anything else stays closed. */
export const toScript = withAnEnd((value, inner) => {
  if (value === undefined) return null;
  if (Array.isArray(value)) return value.map(inner);
  if (!isPlainObject(value)) return value;
  return new Map(Object.entries(value).map(([key, part]) => [key, inner(part)]));
});

/** `convert` is given what converts the parts of a value. */
function withAnEnd(convert: (value: unknown, inner: Convert) => unknown): Convert {
  return (whole) => {
    let taken = 0;
    const take: Convert = (value) => {
      if (++taken > MOST_VALUES) throw new ScriptError('Too many values');
      return convert(value, take);
    };
    return take(whole);
  };
}

function isPlainObject(value: unknown): value is object {
  if (typeof value !== 'object' || value === null) return false;
  const prototype = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
}
