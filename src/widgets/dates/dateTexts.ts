import { translate } from '../../core/translations/translate';
import { dateOf } from '../../core/values/dateOf';
import { formatDate } from './formatDate';

/** As the back end takes dates: "2024-03-12". */
export function formatIsoDate(date: Date): string {
  return formatDate(date, 'yyyy-MM-dd');
}

/** As fields show dates: "12-03-2024". */
export function formatDayMonthYear(date: Date): string {
  return formatDate(date, 'dd-MM-yyyy');
}

/** As pages tell of a day: "12/03/2024". */
export function formatDay(date: Date): string {
  return formatDate(date, 'dd/MM/yyyy');
}

export function formatEpochIsoDate(milliseconds: number): string {
  return formatIsoDate(fromEpoch(milliseconds));
}

export function formatEpochDayMonthYear(milliseconds: number): string {
  return formatDayMonthYear(fromEpoch(milliseconds));
}

interface DateTimeLongOptions {
  withTime?: boolean;
  separator?: string;
}

/** As receipts and histories show it: "12 03 2024 à 14:05". */
export function formatDateTimeLong(
  date: Date,
  { withTime = true, separator = ' ' }: DateTimeLongOptions = {},
): string {
  const day = ['dd', 'MM', 'yyyy'].map((part) => formatDate(date, part)).join(separator);
  return withTime ? withHour(day, date) : day;
}

/** "12/03 à 14:05": no line ends with the "à". */
export function withHour(day: string, date: Date): string {
  return `${day} ${translate('AT')}\u00a0${formatDate(date, 'HH:mm')}`;
}

/** Rewrites a date of the back end's with a pattern. A text that is no date fails. */
export function formatDateText(text: string, pattern: string, { locale }: { locale?: string } = {}): string {
  const date = dateOf(text);
  if (!date) throw new RangeError(`No date: ${text}`);
  return formatDate(date, pattern, locale);
}

function fromEpoch(milliseconds: number): Date {
  const date = new Date(milliseconds);
  if (Number.isNaN(date.getTime())) throw new RangeError(`millisecondsSinceEpoch: ${milliseconds}`);
  return date;
}
