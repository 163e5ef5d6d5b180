import { ScriptError } from '../ScriptError';
import { isNumber, numberOf } from '../values/numbers';
import { textOf } from '../values/textOf';

/** The JSON of a script's value; `JSON.stringify` writes every map as {}. */
export function writeJson(value: unknown): string {
  if (value === null || typeof value === 'boolean' || typeof value === 'string') return JSON.stringify(value);
  if (isNumber(value)) {
    if (!Number.isFinite(numberOf(value))) throw new ScriptError('JSON has no such number');
    return textOf(value);
  }
  if (Array.isArray(value)) return `[${value.map(writeJson).join(',')}]`;
  if (value instanceof Map) return `{${Array.from(value, writeEntry).join(',')}}`;
  if (hasJsonForm(value)) return writeJson(value.toJSON());
  throw new ScriptError('The value has no JSON form');
}

function writeEntry([key, value]: [unknown, unknown]): string {
  if (typeof key !== 'string') throw new ScriptError('JSON needs texts as keys');
  return `${JSON.stringify(key)}:${writeJson(value)}`;
}

function hasJsonForm(value: unknown): value is { toJSON(): unknown } {
  return typeof (value as { toJSON?: unknown } | undefined)?.toJSON === 'function';
}
