import { compareNumbers, isNumber } from './numbers';

/** Numbers are equal by value, whatever their kind; lists, maps and host objects only to themselves. */
export function isEqual(first: unknown, second: unknown): boolean {
  return first === second || (isNumber(first) && isNumber(second) && compareNumbers(first, second) === 0);
}
