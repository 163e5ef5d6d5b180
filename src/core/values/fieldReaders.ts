import { straightText } from '../../platform/straightText';
import { tryParseNumber } from './tryParseNumber';

/** A record from outside: each of its fields may be missing, or something else than it should be. */
export type Fields = Readonly<Record<string, unknown>>;

export function isRecord(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** The fields of whatever came; none when it is no record. */
export function fieldsOf(value: unknown): Fields {
  return isRecord(value) ? value : {};
}

/** What can be shown as a text: a number, or a text that isn't blank, nor the "null" that some systems write for nothing. */
export function textOf(value: unknown): string | undefined {
  if (typeof value === 'string')
    return /^\s*(null|undefined)?\s*$/.test(value) ? undefined : straightText(value);
  return Number.isFinite(value) ? String(value) : undefined;
}

/** A number, also one that came as a text ("12.50"). Never 0 for one that is missing. */
export function numberOf(value: unknown): number | undefined {
  if (typeof value === 'string') return tryParseNumber(value);
  return typeof value === 'number' && Number.isFinite(value) ? value : undefined;
}

/** Only what says so plainly: true, or the text "true". */
export function isTrue(value: unknown): boolean {
  return value === true || (typeof value === 'string' && value.trim().toLowerCase() === 'true');
}

/** Yes or no; nothing where neither has been said. */
export function flagOf(value: unknown): boolean | undefined {
  return value === null || value === undefined ? undefined : isTrue(value);
}

/** The texts of a list, such as numbers or tags; none when it is no list. */
export function textsOf(value: unknown): string[] {
  return Array.isArray(value) ? value.flatMap((each) => textOf(each) ?? []) : [];
}

/**
 * The rows of an answer that has to be a list, each made into a record of ours. One that can't be read is left out,
 * so that it never hides the others. It fails where nothing can be read: an empty list would tell the customer that
 * there is nothing.
 */
export function readRows<T>(answer: unknown, read: (row: Fields) => T | undefined): T[] {
  if (!Array.isArray(answer)) throw new TypeError('The answer is no list');
  const rows = answer.filter(isRecord).map(read);
  const readable = rows.filter((row) => row !== undefined);
  if (answer.length && !readable.length) throw new TypeError('No row of the answer can be read');
  return readable;
}

/** The rows within a record, such as the lines of an order. The record stands without those that can't be read. */
export function partsOf<T>(value: unknown, read: (row: Fields) => T | undefined): T[] {
  return Array.isArray(value) ? value.filter(isRecord).flatMap((row) => read(row) ?? []) : [];
}
