import { formatDate } from '../dates/formatDate';
import { isInteger, isNumber, numberOf, type ScriptNumber } from './numbers';

/** The text form of a script's value, as "+" joins it and as pages show it. */
export function textOf(value: unknown): string {
  return typeof value === 'string' ? value : writeValue(value, []);
}

/** A list may hold itself, or another one twice that does the same in turn: such texts would never end. */
const DEEPEST = 100;
const MOST_PARTS = 1_000_000;

/** `open` holds the lists and maps being written. What goes too far is written as "[...]". */
function writeValue(value: unknown, open: object[], written = { parts: 0 }): string {
  if (value === null || value === undefined) return 'null';
  if (isNumber(value)) return textOfNumber(value);
  if (value instanceof Date) return formatDate(value, 'yyyy-MM-dd HH:mm:ss.SSS');
  const isList = Array.isArray(value);
  if (!isList && !(value instanceof Map)) return String(value);

  written.parts += isList ? value.length : value.size;
  if (open.includes(value) || open.length === DEEPEST || written.parts > MOST_PARTS) {
    return isList ? '[...]' : '{...}';
  }
  const inner = [...open, value];
  const write = (part: unknown) => writeValue(part, inner, written);
  if (isList) return `[${value.map(write).join(', ')}]`;
  return `{${Array.from(value, ([key, part]) => `${write(key)}: ${write(part)}`).join(', ')}}`;
}

function textOfNumber(value: ScriptNumber): string {
  if (isInteger(value)) return String(value);
  const plain = numberOf(value);
  const digits = Object.is(plain, -0) ? '-0' : String(plain);
  return /^-?\d+$/.test(digits) ? `${digits}.0` : digits;
}
