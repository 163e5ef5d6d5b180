import { quotePattern } from './quotePattern';

/** What is known of a date while its text is being read. */
export interface DateParts {
  year: number;
  /** From 0, as in JavaScript's dates. */
  month: number;
  day: number;
  hour: number;
  minute: number;
  second: number;
  millisecond: number;
  isAfternoon: boolean;
}

/** One letter of a date pattern; its width is the number of times that the letter is repeated. */
export interface DateField {
  write(date: Date, width: number, locale?: string): string;
  /** What may stand there, as a regular expression; digits when there is none. */
  pattern?(width: number, locale?: string): string | undefined;
  read(parts: DateParts, text: string, width: number, locale?: string): void;
}

type NumberPart = Exclude<keyof DateParts, 'isAfternoon'>;

function digits(
  part: NumberPart,
  get: (date: Date) => number,
  fromText = (value: number) => value,
): DateField {
  return {
    write: (date, width) => String(get(date)).padStart(width, '0'),
    read(parts, text) {
      parts[part] = fromText(Number(text));
    },
  };
}

const year: DateField = {
  write(date, width) {
    const text = String(date.getFullYear()).padStart(width, '0');
    return width === 2 ? text.slice(-2) : text;
  },
  read(parts, text, width) {
    parts.year = width === 2 && text.length <= 2 ? nearestYear(Number(text)) : Number(text);
  },
};

/** Two digits mean a year within the last 80 or the next 20. */
function nearestYear(twoDigits: number): number {
  const latest = new Date().getFullYear() + 20;
  return latest - ((latest - twoDigits) % 100);
}

const monthDigits = digits(
  'month',
  (date) => date.getMonth() + 1,
  (value) => value - 1,
);

const month: DateField = {
  write: (date, width, locale) =>
    width < 3 ? monthDigits.write(date, width) : nameOf(date, 'month', width, locale),
  pattern: (width, locale) => (width < 3 ? undefined : anyName(MONTHS, 'month', width, locale)),
  read(parts, text, width, locale) {
    if (width < 3) monthDigits.read(parts, text, width);
    else parts.month = MONTHS.findIndex((date) => isSameText(nameOf(date, 'month', width, locale), text));
  },
};

const weekday: DateField = {
  write: (date, width, locale) => nameOf(date, 'weekday', width, locale),
  pattern: (width, locale) => anyName(WEEKDAYS, 'weekday', width, locale),
  read: () => {},
};

const MONTHS = Array.from({ length: 12 }, (_, index) => new Date(2000, index, 1));
const WEEKDAYS = Array.from({ length: 7 }, (_, index) => new Date(2000, 0, index + 1));

function nameOf(date: Date, part: 'month' | 'weekday', width: number, locale?: string): string {
  return date.toLocaleDateString(locale, { [part]: nameStyle(width) });
}

function anyName(dates: Date[], part: 'month' | 'weekday', width: number, locale?: string): string {
  return dates.map((date) => quotePattern(nameOf(date, part, width, locale))).join('|');
}

function nameStyle(width: number): 'short' | 'long' | 'narrow' {
  if (width <= 3) return 'short';
  return width === 4 ? 'long' : 'narrow';
}

function isSameText(first: string, second: string): boolean {
  return first.toLowerCase() === second.toLowerCase();
}

const fraction: DateField = {
  write: (date, width) => String(date.getMilliseconds()).padStart(3, '0').padEnd(width, '0').slice(0, width),
  read(parts, text) {
    parts.millisecond = Math.trunc(Number(`0.${text}`) * 1000);
  },
};

const halfDay: DateField = {
  write: (date) => (date.getHours() < 12 ? 'AM' : 'PM'),
  pattern: () => '[AP]M',
  read(parts, text) {
    parts.isAfternoon = isSameText(text, 'PM');
  },
};

/** "+0200". A text that names a zone is read as local time all the same. */
const zone: DateField = {
  write(date) {
    const minutes = -date.getTimezoneOffset();
    const clock = Math.trunc(minutes / 60) * 100 + (minutes % 60);
    return (minutes < 0 ? '-' : '+') + String(Math.abs(clock)).padStart(4, '0');
  },
  pattern: () => String.raw`(?:Z|[+-]\d\d:?\d\d)?`,
  read: () => {},
};

export const dateFields: ReadonlyMap<string, DateField> = new Map([
  ['y', year],
  ['M', month],
  ['L', month],
  ['d', digits('day', (date) => date.getDate())],
  ['E', weekday],
  ['c', weekday],
  ['a', halfDay],
  ['H', digits('hour', (date) => date.getHours())],
  [
    'k',
    digits(
      'hour',
      (date) => date.getHours() || 24,
      (hour) => hour % 24,
    ),
  ],
  [
    'h',
    digits(
      'hour',
      (date) => date.getHours() % 12 || 12,
      (hour) => hour % 12,
    ),
  ],
  ['K', digits('hour', (date) => date.getHours() % 12)],
  ['m', digits('minute', (date) => date.getMinutes())],
  ['s', digits('second', (date) => date.getSeconds())],
  ['S', fraction],
  ['Z', zone],
]);
