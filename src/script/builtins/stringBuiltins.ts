import { localeTag } from '../dates/localeTag';
import { replaceMatches } from '../patterns/replaceMatches';
import { countWork } from '../RunBudget';
import { ScriptError } from '../ScriptError';
import { isInteger, isNumber, numberOf, type ScriptNumber } from '../values/numbers';
import { parseNumber } from '../values/parseNumber';
import { textOf } from '../values/textOf';
import { any, type Builtins, builtin, optional, plainInteger, text, unlessGiven } from './defineBuiltin';

const MOST_PARTS = 1_000_000;

const orEmpty = (native: Builtins[string]) => unlessGiven(1, () => '', native);

export const stringBuiltins: Builtins = {
  toString: orEmpty(builtin([any], textOf)),
  convertToString: orEmpty(builtin([any], (value) => (value === null ? null : textOf(value)))),
  stringToLowerCase: orEmpty(builtin([text], (value) => value.toLowerCase())),
  stringToUpperCase: orEmpty(builtin([text], (value) => value.toUpperCase())),
  stringSplit: orEmpty(builtin([text, text], split)),
  stringEndsWith: orEmpty(builtin([text, text], (value, end) => value.endsWith(end))),
  stringStartsWith: orEmpty(builtin([text, text], (value, start) => value.startsWith(start))),
  stringMask: orEmpty(builtin([text, optional(plainInteger, 0), optional(text, '')], group)),
  stringReplace: orEmpty(builtin([any, optional(text, ''), optional(text, '')], replace)),
  stringPaddingLeft: orEmpty(padding((value, filling) => filling + value)),
  stringPaddingRight: orEmpty(padding((value, filling) => value + filling)),
  toCurrency: orEmpty(moneyOrEmpty),
  stringTrim: builtin([text], (value) => value.trim()),
  stringTrimLeft: builtin([text], (value) => value.trimStart()),
  stringTrimRight: builtin([text], (value) => value.trimEnd()),
  substring: builtin([text, plainInteger, any], substring),
  toNumber: ([value = 0]) => toNumber(value),
};

function split(value: string, separator: string): string[] {
  const parts = value.split(separator, MOST_PARTS + 1);
  if (parts.length > MOST_PARTS) throw new ScriptError('Too many parts');
  countWork(parts.length);
  return parts;
}

function group(value: string, size: number, separator: string): string {
  if (size < 1) return value;
  const groups: string[] = [];
  for (let start = 0; start < value.length; start += size) {
    countWork();
    groups.push(value.slice(start, start + size));
  }
  return groups.join(separator);
}

function replace(value: unknown, pattern: string, template: string): string {
  return replaceMatches(textOf(value), pattern, (groups) => fillIn(template, groups));
}

function fillIn(template: string, groups: readonly (string | undefined)[]): string {
  return groups.reduce<string>(
    // As a function's result, a "$&" in the group's text stays what it is.
    (filled, group, index) => filled.replace(new RegExp(`\\$${index}\\b`, 'g'), () => group ?? ''),
    template,
  );
}

/** One copy of the filling for each missing character, however long the filling is. */
function padding(join: (value: string, filling: string) => string) {
  return builtin([any, optional(plainInteger, 0), optional(text, ' ')], (value, width, filling) => {
    const given = isNumber(value) ? textOf(value) : text(value);
    return join(given, filling.repeat(Math.max(0, width - given.length)));
  });
}

function substring(value: string, start: number, end: unknown): string {
  const stop = end === null ? value.length : plainInteger(end);
  if (start < 0 || start > stop || stop > value.length) throw new ScriptError('Outside the text');
  return value.slice(start, stop);
}

function toNumber(value: unknown): ScriptNumber | null {
  if (value === null || isNumber(value)) return value;
  return typeof value === 'string' ? (parseNumber(value.trim()) ?? 0) : 0;
}

function moneyOrEmpty(args: unknown[]): string {
  try {
    return money(args);
  } catch {
    return '';
  }
}

/** An integer is written with its currency's own number of decimals. */
function money([value, currency, locale, decimals]: unknown[]): string {
  const amount = typeof value === 'string' ? parseNumber(value.trim()) : value;
  if (!isNumber(amount)) throw new ScriptError('No amount');
  const digits = isInteger(value) ? undefined : optional(plainInteger, 2)(decimals);
  const format = new Intl.NumberFormat(localeTag(optional(text)(locale)), {
    style: 'currency',
    currency: text(currency),
    currencyDisplay: 'narrowSymbol',
    minimumFractionDigits: digits,
    maximumFractionDigits: digits,
  });
  return format.format(isInteger(amount) ? amount : numberOf(amount));
}
