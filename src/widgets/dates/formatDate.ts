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
  return writeDate(date, language?.startsWith('fr') ? frenchPattern(date, pattern) : pattern, language);
}

/** The first of a month is the only one that French doesn't count as a plain number: "1er mai", but "2 mai". */
function frenchPattern(date: Date, pattern: string): string {
  return date.getDate() === 1 ? pattern.replace(/\bd (?=MMM)/, "d'er' ") : pattern;
}
