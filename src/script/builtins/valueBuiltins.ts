import { countWork } from '../RunBudget';
import { isEqual } from '../values/isEqual';
import { mapKey } from '../values/mapKey';
import { isNumber, real } from '../values/numbers';
import { any, type Builtins, builtin, plainInteger, text, unlessGiven } from './defineBuiltin';

const LETTERS_PER_ROUND = 1000;

const KINDS: [name: string, fits: (value: unknown) => boolean][] = [
  ['List', Array.isArray],
  ['Map', (value) => value instanceof Map],
  ['String', (value) => typeof value === 'string'],
  ['Number', isNumber],
  ['Boolean', (value) => typeof value === 'boolean'],
];

export const valueBuiltins: Builtins = {
  map: () => new Map(),
  list: () => [],
  isString: ([value]) => kindOf(value) === 'String',
  isNumber: ([value]) => kindOf(value) === 'Number',
  isBoolean: ([value]) => kindOf(value) === 'Boolean',
  isArray: ([value]) => kindOf(value) === 'List',
  isMap: ([value]) => kindOf(value) === 'Map',
  randomInt: builtin([() => null, plainInteger], (_, bound) => randomBelow(bound)),
  randomReal: () => real(Math.random()),
  randomBool: () => Math.random() < 0.5,
  length: ([value]) => lengthOf(value),
  type: unlessGiven(1, () => '', builtin([any], kindOf)),
  contains: unlessGiven(2, () => false, builtin([any, any], contains)),
  reverse: builtin([any], reverse),
  indexOf: builtin([any, any], indexOf),
};

function kindOf(value: unknown): string {
  return KINDS.find(([, fits]) => fits(value))?.[0] ?? 'Object';
}

function randomBelow(bound: number): number {
  if (bound <= 0) throw new RangeError('The bound must be positive');
  return Math.floor(Math.random() * bound);
}

function lengthOf(value: unknown): number {
  if (typeof value === 'string' || Array.isArray(value)) return value.length;
  return value instanceof Map ? value.size : 0;
}

function contains(container: unknown, item: unknown): boolean {
  if (container instanceof Map) return container.has(mapKey(item));
  return typeof container === 'string' || Array.isArray(container) ? indexOf(container, item) !== -1 : false;
}

function indexOf(container: unknown, item: unknown): unknown {
  if (typeof container === 'string') return findText(container, text(item));
  if (!Array.isArray(container)) return container;
  return container.findIndex((element) => {
    countWork();
    return isEqual(element, item);
  });
}

/** With some texts the browser compares each letter of one with each of the other, and nothing can stop it. */
function findText(text: string, part: string): number {
  countWork((text.length * part.length) / LETTERS_PER_ROUND);
  return text.indexOf(part);
}

function reverse(value: unknown): unknown {
  if (typeof value !== 'string') return Array.isArray(value) ? [...value].reverse() : value;
  countWork(value.length);
  return value.split('').reverse().join('');
}
