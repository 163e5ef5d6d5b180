import { ScriptError } from '../ScriptError';
import {
  compareNumbers,
  integerOfReal,
  isInteger,
  numberOf,
  real,
  type ScriptNumber,
  integer as wrappedInteger,
} from '../values/numbers';
import { textOf } from '../values/textOf';
import { type Builtins, builtin, number, plainInteger, plainNumber } from './defineBuiltin';

const toInteger = (round: (value: number) => number) =>
  builtin([number], (x) => (isInteger(x) ? x : integerOfReal(round(numberOf(x)))));

const toReal = (compute: (value: number) => number) => builtin([plainNumber], (x) => real(compute(x)));

export const numberBuiltins: Builtins = {
  toInteger: toInteger(Math.trunc),
  toReal: toReal((x) => x),
  toStringFixed: builtin([number, plainInteger], fixedText),
  numberRound: toInteger((x) => Math.sign(x) * Math.round(Math.abs(x))),
  numberFloor: toInteger(Math.floor),
  numberAbs: builtin([number], absolute),
  numberCeil: toInteger(Math.ceil),
  numberClamp: builtin([number, number, number], clamp),
  isInfinite: builtin([plainNumber], (x) => Math.abs(x) === Number.POSITIVE_INFINITY),
  isNaN: builtin([plainNumber], Number.isNaN),
  mathCos: toReal(Math.cos),
  mathSin: toReal(Math.sin),
  mathTan: toReal(Math.tan),
  mathAtan: toReal(Math.atan),
  mathAtan2: builtin([plainNumber, plainNumber], (y, x) => real(Math.atan2(y, x))),
  mathAcos: toReal(Math.acos),
  mathAsin: toReal(Math.asin),
  mathPow: builtin([number, number], power),
  min: builtin([number, number], (a, b) => pick(a, b, -1)),
  max: builtin([number, number], (a, b) => pick(a, b, 1)),
  mathSqrt: toReal(Math.sqrt),
  mathExp: toReal(Math.exp),
  mathLog: toReal(Math.log),
};

function fixedText(x: ScriptNumber, digits: number): string {
  // An integer may have more digits than toFixed keeps exact.
  if (isInteger(x) && digits > 0) return `${x}.${'0'.repeat(digits)}`;
  return isInteger(x) && digits === 0 ? textOf(x) : numberOf(x).toFixed(digits);
}

function absolute(x: ScriptNumber): ScriptNumber {
  if (!isInteger(x)) return real(Math.abs(numberOf(x)));
  return x < 0 ? wrappedInteger(-BigInt(x)) : x;
}

function clamp(x: ScriptNumber, low: ScriptNumber, high: ScriptNumber): ScriptNumber {
  if (compareNumbers(low, high) > 0) throw new ScriptError('The range is empty');
  if (compareNumbers(x, low) < 0) return low;
  return compareNumbers(x, high) > 0 ? high : x;
}

/** The smaller (order -1) or larger (order 1) of two numbers. */
function pick(a: ScriptNumber, b: ScriptNumber, order: number): ScriptNumber {
  const found = compareNumbers(b, a);
  if (Number.isNaN(found)) return Number.NaN;
  // Of two zeros, -0.0 counts as the smaller.
  const winsAsZero = found === 0 && Object.is(numberOf(order < 0 ? b : a), -0);
  return found === order || winsAsZero ? b : a;
}

function power(x: ScriptNumber, y: ScriptNumber): ScriptNumber {
  if (isInteger(x) && isInteger(y) && y >= 0) return integerPower(BigInt(x), BigInt(y));
  return real(realPower(numberOf(x), numberOf(y)));
}

/** By repeated squaring within 64 bits: the full power could fill the memory. */
function integerPower(x: bigint, y: bigint): ScriptNumber {
  let result = 1n;
  let square = x;
  for (let rest = y; rest > 0n; rest >>= 1n) {
    if (rest & 1n) result = BigInt.asIntN(64, result * square);
    square = BigInt.asIntN(64, square * square);
  }
  return wrappedInteger(result);
}

/** 1 to any power, and -1 to an infinite one, is 1; Math.pow gives NaN for some of these. */
function realPower(x: number, y: number): number {
  return x === 1 || (x === -1 && Math.abs(y) === Number.POSITIVE_INFINITY) ? 1 : x ** y;
}
