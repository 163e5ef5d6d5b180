import type { DateParts } from './dateFields';
import { dateOrNull } from './dateOrNull';
import { datePattern, type FieldPiece } from './datePattern';
import { quotePattern } from './quotePattern';

type Piece = string | FieldPiece;

/**
 * Reads a text with a date pattern, in local time; null when it doesn't fit. Lenient: a 30th of February
 * runs on into March, and text after the date is left alone.
 */
export function readDate(text: string, pattern: string, locale?: string): Date | null {
  const pieces = datePattern(pattern);
  const parts: DateParts = {
    year: 1970,
    month: 0,
    day: 1,
    hour: 0,
    minute: 0,
    second: 0,
    millisecond: 0,
    isAfternoon: false,
  };
  let rest = text.trimStart();
  for (const [index, piece] of pieces.entries()) {
    const expression = pieceExpression(piece, pieces[index + 1], locale);
    const found = new RegExp(`^(?:${expression})`, 'i').exec(rest)?.[0];
    if (found === undefined) return null;
    if (typeof piece !== 'string') piece.field.read(parts, found, piece.width, locale);
    rest = rest.slice(found.length);
  }
  return dateOf(parts);
}

/** Digits that follow upon each other, as in yyyyMMdd, are told apart by the pattern's widths. */
function pieceExpression(piece: Piece, next: Piece | undefined, locale?: string): string {
  if (typeof piece === 'string') return quotePattern(piece);
  const isCrowded = typeof next === 'object' && !next.field.pattern?.(next.width, locale);
  const digits = isCrowded ? `\\d{${piece.width}}` : '\\d+';
  return piece.field.pattern?.(piece.width, locale) ?? digits;
}

/** Not by Date's constructor, which takes the years 0 to 99 for those of the last century. */
function dateOf(parts: DateParts): Date | null {
  const date = new Date(0);
  date.setFullYear(parts.year, parts.month, parts.day);
  const hour = parts.isAfternoon && parts.hour < 12 ? parts.hour + 12 : parts.hour;
  date.setHours(hour, parts.minute, parts.second, parts.millisecond);
  return dateOrNull(date);
}
