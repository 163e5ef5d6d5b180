import type { ScriptToken, TokenKind } from '../lexer/ScriptToken';
import type { Evaluate } from './Evaluate';
import { binaryOperators } from './operators';
import type { Scope } from './Scope';

type Operate = (left: unknown, right: unknown, scope: Scope) => unknown;
type Compile = (left: Evaluate, right: Evaluate, otherwise: Operate) => Evaluate;

/** Two operands and what their operator makes of them, or null where it fails. */
export function compileOperation(operator: ScriptToken, left: Evaluate, right: Evaluate): Evaluate {
  const operate = binaryOperators.get(operator.kind)!;
  const operateOrNull: Operate = (leftValue, rightValue, scope) => {
    try {
      return scope.budget.countJoined(operate(leftValue, rightValue), leftValue, rightValue);
    } catch (error) {
      return scope.budget.absorb(error, operator);
    }
  };
  return (shortCuts.get(operator.kind) ?? general)(left, right, operateOrNull);
}

const general: Compile = (left, right, operate) => (scope) => operate(left(scope), right(scope), scope);

/**
 * Whether plain arithmetic has already given the script's result: a fraction, or the exact integer of two
 * integers.
 */
function isFinal(result: number, left: number, right: number): boolean {
  if (!Number.isSafeInteger(result)) return !Number.isInteger(result);
  return Number.isSafeInteger(left) && Number.isSafeInteger(right);
}

/**
 * Plain numbers are nearly all that scripts compute with. Each operator is written out here, since the engine
 * makes a loop fast only where it sees the operator itself rather than a function behind a variable.
 */
const shortCuts = new Map<TokenKind, Compile>([
  [
    'plus',
    (left, right, otherwise) => (scope) => {
      const a = left(scope);
      const b = right(scope);
      if (typeof a !== 'number' || typeof b !== 'number') return otherwise(a, b, scope);
      const sum = a + b;
      return isFinal(sum, a, b) ? sum : otherwise(a, b, scope);
    },
  ],
  [
    'minus',
    (left, right, otherwise) => (scope) => {
      const a = left(scope);
      const b = right(scope);
      if (typeof a !== 'number' || typeof b !== 'number') return otherwise(a, b, scope);
      const difference = a - b;
      return isFinal(difference, a, b) ? difference : otherwise(a, b, scope);
    },
  ],
  [
    'mult',
    (left, right, otherwise) => (scope) => {
      const a = left(scope);
      const b = right(scope);
      if (typeof a !== 'number' || typeof b !== 'number') return otherwise(a, b, scope);
      const product = a * b;
      // Adding 0 turns -0, which no integer is, into 0.
      return isFinal(product, a, b) ? product + 0 : otherwise(a, b, scope);
    },
  ],
  [
    'mod',
    (left, right, otherwise) => (scope) => {
      const a = left(scope);
      const b = right(scope);
      if (typeof a !== 'number' || typeof b !== 'number' || a < 0 || b <= 0) return otherwise(a, b, scope);
      const rest = a % b;
      return isFinal(rest, a, b) ? rest : otherwise(a, b, scope);
    },
  ],
  [
    'less',
    (left, right, otherwise) => (scope) => {
      const a = left(scope);
      const b = right(scope);
      return typeof a === 'number' && typeof b === 'number' ? a < b : otherwise(a, b, scope);
    },
  ],
  [
    'great',
    (left, right, otherwise) => (scope) => {
      const a = left(scope);
      const b = right(scope);
      return typeof a === 'number' && typeof b === 'number' ? a > b : otherwise(a, b, scope);
    },
  ],
  [
    'eqeq',
    (left, right, otherwise) => (scope) => {
      const a = left(scope);
      const b = right(scope);
      return typeof a === 'number' && typeof b === 'number' ? a === b : otherwise(a, b, scope);
    },
  ],
]);
