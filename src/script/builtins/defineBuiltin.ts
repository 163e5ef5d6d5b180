import type { ScriptNative } from '../evaluator/Interpreter';
import { countText } from '../RunBudget';
import { ScriptError } from '../ScriptError';
import { isInteger, isNumber, numberOf, type ScriptInteger, type ScriptNumber } from '../values/numbers';

/** The built-ins of a family by their names. */
export type Builtins = Record<string, ScriptNative>;

/** Takes an argument, `undefined` when the call has none there; fails when it is of another kind. */
type Argument<Value> = (value: unknown) => Value;
type Arguments<Values extends unknown[]> = { [Position in keyof Values]: Argument<Values[Position]> };

function argument<Value>(kind: string, fits: (value: unknown) => value is Value): Argument<Value> {
  return (value) => {
    if (fits(value)) return value;
    throw new ScriptError(`Expected ${kind}`);
  };
}

export const any = argument('a value', (value): value is unknown => value !== undefined);
const anyText = argument('a text', (value): value is string => typeof value === 'string');
/** Whoever reads a text that was joined from others makes the browser write it out. */
export const text: Argument<string> = (value) => countText(anyText(value));
export const list = argument('a list', (value): value is unknown[] => Array.isArray(value));
export const number = argument<ScriptNumber>('a number', isNumber);
export const integer = argument<ScriptInteger>('an integer', isInteger);

export const plainNumber: Argument<number> = (value) => numberOf(number(value));
export const plainInteger: Argument<number> = (value) => Number(integer(value));

export function optional<Value>(read: Argument<Value>): Argument<Value | undefined>;
export function optional<Value>(read: Argument<Value>, fallback: Value): Argument<Value>;
export function optional<Value>(read: Argument<Value>, fallback?: Value): Argument<Value | undefined> {
  return (value) => (value === undefined || value === null ? fallback : read(value));
}

/** A built-in that reads its arguments by position. One that fails gives the script null. */
export function builtin<Values extends unknown[]>(
  args: Arguments<[...Values]>,
  compute: (...values: Values) => unknown,
): ScriptNative {
  return (values) => countText(compute(...(args.map((read, position) => read(values[position])) as Values)));
}

/** Answers a call with fewer arguments than that itself. */
export function unlessGiven(count: number, answer: () => unknown, native: ScriptNative): ScriptNative {
  return (values, ...caller) => (values.length < count ? answer() : native(values, ...caller));
}
