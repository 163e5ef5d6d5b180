import { ScriptError } from '../ScriptError';
import { type DateField, dateFields } from './dateFields';

export interface FieldPiece {
  readonly field: DateField;
  readonly width: number;
}

/** Each name of a month takes a while to find. */
const LONGEST = 200;

/** A date pattern's pieces: its fields, and between them texts that stand for themselves. */
export function datePattern(pattern: string): (string | FieldPiece)[] {
  if (pattern.length > LONGEST) throw new ScriptError('Date pattern too long');
  const pieces = pattern.matchAll(/'(?<quoted>(?:[^']|'')*)'|(?<letter>[a-zA-Z])\k<letter>*|./gs);
  return Array.from(pieces, ([piece, quoted, letter = '']) => {
    const field = dateFields.get(letter);
    if (field) return { field, width: piece.length };
    // Within quotes or alone, two of them mean one.
    return piece === "''" ? "'" : (quoted?.replaceAll("''", "'") ?? piece);
  });
}
