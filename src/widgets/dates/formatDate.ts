import { formatDate as writeDate } from '../../script/dates/formatDate';
import { currentLocaleTag } from '../format/currentLocaleTag';

const NAMES = /MMM|LLL|[Ec]/;

/**
 * Writes a local date with a pattern such as "EEEE dd MMMM yyyy 'à' HH:mm"; quoted text stays as it is. Names of
 * days and months come in the language of a locale tag, the app's own when none is given.
 */
export function formatDate(date: Date, pattern: string, locale?: string): string {
  if (Number.isNaN(date.getTime())) throw new RangeError('No date');
  const language = NAMES.test(pattern) ? (locale ?? currentLocaleTag()).replace('_', '-') : undefined;
  return writeDate(date, pattern, language);
}
