import type { TokenKind } from '../lexer/ScriptToken';
import { LONGEST_TEXT } from '../RunBudget';
import { ScriptError } from '../ScriptError';
import { isEqual } from '../values/isEqual';
import { isTruthy } from '../values/isTruthy';
import {
  compareNumbers,
  integer,
  isInteger,
  isNumber,
  numberOf,
  real,
  type ScriptNumber,
} from '../values/numbers';
import { textOf } from '../values/textOf';
import { signalAmong } from './FlowSignal';

type BinaryOperator = (left: unknown, right: unknown) => unknown;
type UnaryOperator = (operand: unknown) => unknown;

function refuse(symbol: string): never {
  throw new ScriptError(`Operation ${symbol} not allowed no num value`);
}

/** An operator on two numbers, with what it does to anything else. */
function onNumbers(
  compute: (left: ScriptNumber, right: ScriptNumber) => unknown,
  otherwise: BinaryOperator,
): BinaryOperator {
  return (left, right) => {
    if (isNumber(left) && isNumber(right)) return compute(left, right);
    return signalAmong([left, right]) ?? otherwise(left, right);
  };
}

/** Two integers give an integer, exact to 64 bits; with a real among them the result is a real. */
function arithmetic(
  exact: (left: bigint, right: bigint) => bigint,
  plain: (left: number, right: number) => number,
) {
  return (left: ScriptNumber, right: ScriptNumber): ScriptNumber => {
    if (!isInteger(left) || !isInteger(right)) return real(plain(numberOf(left), numberOf(right)));
    if (typeof left === 'number' && typeof right === 'number') {
      const result = plain(left, right);
      // Adding 0 turns -0, which no integer is, into 0.
      if (Number.isSafeInteger(result)) return result + 0;
    }
    return integer(exact(BigInt(left), BigInt(right)));
  };
}

export const add = arithmetic(
  (left, right) => left + right,
  (left, right) => left + right,
);
export const subtract = arithmetic(
  (left, right) => left - right,
  (left, right) => left - right,
);
const multiply = arithmetic(
  (left, right) => left * right,
  (left, right) => left * right,
);
const signedRemainder = arithmetic(
  (left, right) => left % right,
  (left, right) => left % right,
);

/** Unlike JavaScript's, never negative. */
function remainder(left: ScriptNumber, right: ScriptNumber): ScriptNumber {
  if (right === 0) throw new ScriptError('Invalid division by 0');
  const rest = signedRemainder(left, right);
  if (!(compareNumbers(rest, 0) < 0)) return rest;
  return compareNumbers(right, 0) > 0 ? add(rest, right) : subtract(rest, right);
}

function divide(left: ScriptNumber, right: ScriptNumber): ScriptNumber {
  if (numberOf(right) === 0) throw new ScriptError('Invalid division by 0');
  return real(numberOf(left) / numberOf(right));
}

function repeat(left: unknown, right: unknown): string {
  if (typeof left !== 'string') return typeof right === 'string' ? repeat(right, left) : refuse('*');
  if (!isInteger(right)) refuse('*');
  const times = Math.max(0, Number(right));
  if (left.length * times > LONGEST_TEXT) throw new ScriptError('Text too long');
  return left.repeat(times);
}

const comparison = (symbol: string, holds: (order: number) => boolean) =>
  onNumbers(
    (left, right) => holds(compareNumbers(left, right)),
    () => refuse(symbol),
  );

export const binaryOperators: ReadonlyMap<TokenKind, BinaryOperator> = new Map<TokenKind, BinaryOperator>([
  ['plus', onNumbers(add, (left, right) => textOf(left) + textOf(right))],
  ['minus', onNumbers(subtract, () => refuse('-'))],
  ['mult', onNumbers(multiply, repeat)],
  ['div', onNumbers(divide, () => refuse('/'))],
  ['mod', onNumbers(remainder, () => refuse('%'))],
  ['less', comparison('<', (order) => order < 0)],
  ['lessEq', comparison('<=', (order) => order <= 0)],
  ['great', comparison('>', (order) => order > 0)],
  ['greatEq', comparison('>=', (order) => order >= 0)],
  ['eqeq', onNumbers(isEqual, isEqual)],
  [
    'notEq',
    onNumbers(
      (left, right) => !isEqual(left, right),
      (left, right) => !isEqual(left, right),
    ),
  ],
]);

function negate(operand: ScriptNumber): ScriptNumber {
  return isInteger(operand) ? subtract(0, operand) : real(-numberOf(operand));
}

export const unaryOperators: ReadonlyMap<TokenKind, UnaryOperator> = new Map<TokenKind, UnaryOperator>([
  ['not', (operand) => !isTruthy(operand)],
  ['plus', (operand) => (isNumber(operand) ? operand : refuse('+'))],
  ['minus', (operand) => (isNumber(operand) ? negate(operand) : refuse('-'))],
]);
