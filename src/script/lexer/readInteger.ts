import { ScriptError } from '../ScriptError';
import { integer, type ScriptInteger } from '../values/numbers';

/** The 64-bit integer that the digits spell, with an optional 0b, 0o or 0x before them. */
export function readInteger(digits: string): ScriptInteger {
  const value = bigIntOrNull(digits);
  if (value === null || value >= 2n ** 63n) throw new ScriptError(`Invalid number ${digits}`);
  return integer(value);
}

function bigIntOrNull(digits: string): bigint | null {
  try {
    return BigInt(digits);
  } catch {
    return null;
  }
}
