import { formatDate } from '../dates/formatDate';
import { localeTag } from '../dates/localeTag';
import { parseDateOrNull } from '../dates/parseDateOrNull';
import { readDate } from '../dates/readDate';
import { ScriptError } from '../ScriptError';
import { scriptHost } from '../scriptHost';
import { isInteger } from '../values/numbers';
import { textOf } from '../values/textOf';
import { any, type Builtins, builtin, optional, text } from './defineBuiltin';

const pattern = optional(text, 'yyyy-MM-dd HH:mm:ss');
const locale = optional(text);

export const dateBuiltins: Builtins = {
  date: () => new Date(scriptHost.now()),
  now: () => new Date(scriptHost.now()),
  currentMillis: () => scriptHost.now(),
  dateFormat: builtin([any, pattern, locale], (value, format, language) => {
    const date = toDate(value);
    return date ? formatDate(date, format, localeTag(language)) : textOf(value);
  }),
  dateParse: builtin([optional(text), pattern, locale], (value, format, language) =>
    value === undefined ? null : readDate(value, format, localeTag(language)),
  ),
};

function toDate(value: unknown): Date | null {
  if (value instanceof Date) return value;
  if (typeof value === 'string') return parseDateOrNull(value);
  if (!isInteger(value)) return null;
  const date = new Date(Number(value));
  if (Number.isNaN(date.getTime())) throw new ScriptError('Outside the range of dates');
  return date;
}
