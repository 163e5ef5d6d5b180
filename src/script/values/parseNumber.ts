import { integer, real, type ScriptNumber } from './numbers';

const INTEGER = /^[+-]?\d+$/;
const REAL = /^[+-]?(?:\d+(?:\.\d*)?|\.\d+)(?:e[+-]?\d+)?$/i;

/** The number that a text spells: an integer when it has neither point nor exponent and fits into 64 bits. */
export function parseNumber(text: string): ScriptNumber | null {
  if (INTEGER.test(text)) {
    const value = BigInt(text.replace(/^\+/, ''));
    return BigInt.asIntN(64, value) === value ? integer(value) : real(Number(text));
  }
  return REAL.test(text) ? real(Number(text)) : null;
}
