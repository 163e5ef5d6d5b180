import { textOf } from '../values/textOf';
import { any, type Builtins, builtin, optional, plainInteger, text } from './defineBuiltin';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** Milliseconds as clock text; `within` leaves out the whole days, say, before that. */
const clock = (units: number[], within = Number.POSITIVE_INFINITY) =>
  builtin([plainInteger, optional(text, ':')], (count, separator) => {
    let rest = remainder(count, within);
    const parts = units.map((unit) => {
      const part = Math.max(0, Math.trunc(rest / unit));
      rest = remainder(rest, unit);
      return String(part).padStart(2, '0');
    });
    return parts.join(separator);
  });

/** Never negative, unlike JavaScript's. */
function remainder(count: number, divisor: number): number {
  if (divisor === Number.POSITIVE_INFINITY) return count;
  return ((count % divisor) + divisor) % divisor;
}

export const timeBuiltins: Builtins = {
  timeInDays: clock([HOUR, MINUTE, SECOND], DAY),
  timeInHours: clock([HOUR, MINUTE, SECOND]),
  timeInMinutes: clock([MINUTE, SECOND]),
  timeInSeconds: clock([SECOND]),
  timeInMillis: builtin([any], textOf),
};
