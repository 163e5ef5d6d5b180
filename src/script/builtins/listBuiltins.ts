import { createPureInterpreter } from '../evaluator/createInterpreter';
import { evalScript } from '../evaluator/evalScript';
import { isSkippedScriptText } from '../evaluator/runScriptSafely';
import { parseScriptCached } from '../parser/parseScriptCached';
import { countText, countWork } from '../RunBudget';
import { ScriptError } from '../ScriptError';
import { isEqual } from '../values/isEqual';
import { isNumber } from '../values/numbers';
import { textOf } from '../values/textOf';
import { any, type Builtins, builtin, list, text, unlessGiven } from './defineBuiltin';

export const listBuiltins: Builtins = {
  find: unlessGiven(2, () => false, builtin([any, any], find)),
  listFilter: unlessGiven(2, () => [], builtin([list, any], filter)),
  listJoin: builtin([list, text], (items, separator) =>
    items.map((item) => countText(textOf(item))).join(separator),
  ),
  listShuffle: builtin([list], shuffle),
  listMap: unlessGiven(2, () => [], builtin([list, any], map)),
};

function find(items: unknown, what: unknown): unknown {
  if (!Array.isArray(items)) return null;
  const isMatch = parses(what) ? expressionOrValueMatch(what) : valueMatch(what);
  return items.find(isMatch) ?? null;
}

function filter(items: unknown[], what: unknown): unknown[] {
  if (!isCondition(what)) return items.filter(valueMatch(what));
  const evaluate = perElement(what);
  return items.filter((item) => truthValue(evaluate(item)));
}

function map(items: unknown[], what: unknown): unknown[] {
  return items.map(isExpression(what) ? perElement(what) : () => null);
}

function shuffle(items: unknown[]): null {
  for (let last = items.length - 1; last > 0; last--) {
    const other = Math.floor(Math.random() * (last + 1));
    [items[last], items[other]] = [items[other], items[last]];
  }
  return null;
}

function isExpression(what: unknown): what is string {
  return typeof what === 'string' && !isSkippedScriptText(what);
}

/** Digits alone are what somebody looks for, such as a phone number. */
function isCondition(what: unknown): what is string {
  return isExpression(what) && !/^[\s+\d]+$/.test(what);
}

/** A search for "red car" is no expression: it looks for that text. */
function parses(what: unknown): what is string {
  if (!isCondition(what)) return false;
  try {
    parseScriptCached(what);
    return true;
  } catch {
    return false;
  }
}

/** The expression may be what a customer has typed, so it can't reach anything outside. */
function perElement(expression: string): (item: unknown) => unknown {
  const interpreter = createPureInterpreter();
  return (item) => evalScript(interpreter, expression, { _IT: item });
}

/** An expression without a value, such as the single word "car", is the text to look for. */
function expressionOrValueMatch(what: string): (item: unknown) => boolean {
  const evaluate = perElement(what);
  const isThatText = valueMatch(what);
  return (item) => {
    const value = evaluate(item);
    return value === null ? isThatText(item) : truthValue(value);
  };
}

function truthValue(value: unknown): boolean {
  if (typeof value === 'boolean') return value;
  throw new ScriptError('The expression gives neither true nor false');
}

function valueMatch(pattern: unknown): (value: unknown) => boolean {
  return (value) => matches(value, pattern);
}

/** A map matches when it has all entries of the pattern, whatever else it holds. */
function matches(value: unknown, pattern: unknown): boolean {
  countWork();
  if (typeof value === 'string' || typeof value === 'boolean' || isNumber(value))
    return isEqual(value, pattern);
  if (value instanceof Map && pattern instanceof Map) {
    return Array.from(pattern).every(([key, part]) => matches(value.get(key), part));
  }
  return (
    Array.isArray(value) &&
    Array.isArray(pattern) &&
    value.length === pattern.length &&
    value.every((element, index) => isEqual(element, pattern[index]))
  );
}
