import type { ForRangeNode, SyntaxNode } from '../parser/SyntaxNode';
import { ScriptError } from '../ScriptError';
import { isTruthy } from '../values/isTruthy';
import { compareNumbers, isNumber, type ScriptNumber } from '../values/numbers';
import { add, subtract } from './operators';
import type { Scope } from './Scope';
import type { Variable } from './Variables';

type Direction = ForRangeNode['direction'];

/** A counted loop's variable. */
export function counterOf({ start }: ForRangeNode, scope: Scope): Variable {
  if (start.target.kind !== 'identifier') throw new ScriptError('Unexpected identifer found');
  return scope.interpreter.variables.named(start.target.name);
}

/** Both bounds are inclusive; an end that is no number is a condition. */
export function isWithin(end: unknown, counter: unknown, direction: Direction): boolean {
  if (typeof counter === 'number' && typeof end === 'number') {
    return direction === 'up' ? counter <= end : counter >= end;
  }
  if (!isNumber(end)) return isTruthy(end);
  if (!isNumber(counter)) throw new ScriptError('The loop variable is no number');
  const order = compareNumbers(counter, end);
  return direction === 'up' ? order <= 0 : order >= 0;
}

export function advance(step: unknown, counter: unknown, direction: Direction): ScriptNumber {
  if (!isNumber(step)) throw new ScriptError("Update value can't be non number");
  if (!isNumber(counter)) throw new ScriptError('Cant update value');
  return direction === 'up' ? add(counter, step) : subtract(counter, step);
}

/** A copy of the list, as the loop's body may change it. */
export function itemsOf(iterable: unknown): unknown[] {
  if (!Array.isArray(iterable)) throw new ScriptError('Can iterate non array object');
  return [...iterable];
}

/** How a for-each loop hands an item to its body. */
export function targetOf(target: SyntaxNode, scope: Scope): (item: unknown) => void {
  const { variables } = scope.interpreter;
  if (target.kind === 'identifier') {
    const name = variables.named(target.name);
    return (item) => scope.assign(name, item ?? null);
  }
  if (target.kind !== 'pair') throw new ScriptError('Unexpected identifer found');
  const names = [target.first, target.second].map(({ name }) => variables.named(name));
  return (pair) => {
    if (!Array.isArray(pair)) throw new ScriptError('Unable to make a tuple from non Array element');
    if (pair.length < names.length) throw new ScriptError('A pair needs two elements');
    for (const [index, name] of names.entries()) scope.assign(name, pair[index] ?? null);
  };
}
