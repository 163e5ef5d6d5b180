import { isNumber, numberOf } from './numbers';

/** Null, false, zero and the empty text are false; empty lists and NaN are true. */
export function isTruthy(value: unknown): boolean {
  if (typeof value === 'boolean') return value;
  if (value === null || value === undefined || value === '') return false;
  return !isNumber(value) || numberOf(value) !== 0;
}
