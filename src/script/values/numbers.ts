import { ScriptError } from '../ScriptError';

/**
 * A real number whose value happens to be whole, such as the 3.0 that 6 / 2 gives.
 *
 * Scripts tell integers from reals; a plain JavaScript number can't. So a whole number is an integer, a
 * fraction (or anything too large to be exact) is a real, and only the whole reals need this class.
 * Integers beyond the exact range are `bigint`.
 */
export class WholeReal {
  constructor(readonly value: number) {}

  valueOf(): number {
    return this.value;
  }

  toJSON(): number {
    return this.value;
  }
}

export type ScriptInteger = number | bigint;
export type ScriptNumber = ScriptInteger | WholeReal;

export function isInteger(value: unknown): value is ScriptInteger {
  return typeof value === 'number' ? Number.isSafeInteger(value) : typeof value === 'bigint';
}

export function isNumber(value: unknown): value is ScriptNumber {
  return typeof value === 'number' || typeof value === 'bigint' || value instanceof WholeReal;
}

/** The script's real of that value. */
export function real(value: number): ScriptNumber {
  return Number.isSafeInteger(value) ? new WholeReal(value) : value;
}

/** The script's integer of that value, wrapped at 64 bits. */
export function integer(value: bigint): ScriptInteger {
  const wrapped = BigInt.asIntN(64, value);
  const plain = Number(wrapped);
  return Number.isSafeInteger(plain) ? plain : wrapped;
}

const LARGEST = 2n ** 63n - 1n;

/** A real without its fraction, as an integer; the ends of the 64-bit range stand for all beyond them. */
export function integerOfReal(value: number): ScriptInteger {
  if (!Number.isFinite(value)) throw new ScriptError(`${value} is no integer`);
  const whole = BigInt(Math.trunc(value));
  if (whole > LARGEST) return LARGEST;
  return whole < -LARGEST ? -LARGEST - 1n : integer(whole);
}

/** The plain JavaScript number behind a script's number. */
export function numberOf(value: ScriptNumber): number {
  return Number(value);
}

/** Below 0, 0 or above 0 as the first number is smaller, equal or larger; NaN when either is NaN. */
export function compareNumbers(first: ScriptNumber, second: ScriptNumber): number {
  const a = first instanceof WholeReal ? first.value : first;
  const b = second instanceof WholeReal ? second.value : second;
  if (a < b) return -1;
  if (a > b) return 1;
  return Number.isNaN(a) || Number.isNaN(b) ? Number.NaN : 0;
}
