/*
 * Decodes one backslash escape and tells how many characters it took, so that the caller can step
 * over it.
 */
import { ScriptError } from '../ScriptError';

const CONTROLS = new Map([
  ['b', '\b'],
  ['f', '\f'],
  ['n', '\n'],
  ['r', '\r'],
  ['t', '\t'],
  ['v', '\v'],
]);

const CODE_DIGITS = new Map([
  ['u', 4],
  ['x', 2],
]);

/** Reads the escape whose backslash stands at the offset. */
export function readEscape(text: string, offset: number): { value: string; length: number } {
  const letter = text.charAt(offset + 1);
  const digits = CODE_DIGITS.get(letter);
  // Other letters stand for themselves: `\q` gives `q`, and an escaped quote does not end its
  // string.
  if (!digits) return { value: CONTROLS.get(letter) ?? letter, length: 2 };

  const code = text.slice(offset + 2, offset + 2 + digits);
  if (code.length < digits || /[^0-9A-Fa-f]/.test(code)) {
    throw new ScriptError(`Invalid escape \\${letter}${code}`);
  }
  // `\x41` gives `A` with length 4.
  return { value: String.fromCharCode(Number.parseInt(code, 16)), length: 2 + digits };
}
