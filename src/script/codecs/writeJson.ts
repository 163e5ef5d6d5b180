import { formatDate } from '../dates/formatDate';
import { ScriptError } from '../ScriptError';
import { isNumber, numberOf, type ScriptNumber } from '../values/numbers';
import { textOf } from '../values/textOf';

/** A list that holds another one twice, which does the same in turn, would fill the memory. */
const MOST_VALUES = 1_000_000;

/** The JSON of a script's value; `JSON.stringify` writes every map as {}. */
export function writeJson(value: unknown): string {
  let written = 0;

  function write(part: unknown): string {
    if (++written > MOST_VALUES) throw new ScriptError('Too much for JSON');
    if (part === null || typeof part === 'boolean' || typeof part === 'string') return JSON.stringify(part);
    if (isNumber(part)) return writeNumber(part);
    if (Array.isArray(part)) return `[${part.map(write).join(',')}]`;
    if (part instanceof Map) return `{${Array.from(part, writeEntry).join(',')}}`;
    // A day that was picked must stay that day: in world time it may be the one before.
    if (part instanceof Date) return JSON.stringify(formatDate(part, 'yyyy-MM-ddTHH:mm:ss.SSS'));
    if (hasJsonForm(part)) return write(part.toJSON());
    throw new ScriptError('The value has no JSON form');
  }

  function writeEntry([key, part]: [unknown, unknown]): string {
    if (typeof key !== 'string') throw new ScriptError('JSON needs texts as keys');
    return `${JSON.stringify(key)}:${write(part)}`;
  }

  return write(value);
}

function writeNumber(value: ScriptNumber): string {
  if (!Number.isFinite(numberOf(value))) throw new ScriptError('JSON has no such number');
  return textOf(value);
}

function hasJsonForm(value: unknown): value is { toJSON(): unknown } {
  return typeof (value as { toJSON?: unknown } | undefined)?.toJSON === 'function';
}
