import { isBlankText } from '../../core/values/hasLength';
import { readPattern } from '../../core/values/readPattern';

/** A kind of identity document that the operator takes. */
export interface IdDocumentType {
  code: string;
  label: string;
  /** How many pictures it needs. */
  maxPiece: number;
  /** What its number looks like. */
  regex?: string;
}

/** The pattern may be found anywhere in the number: those that mean all of it say so themselves. */
export function fitsPattern(text: string, pattern: string | undefined): boolean {
  return !isBlankText(text) && (readPattern(pattern)?.test(text) ?? true);
}
