import { configPattern } from './configPattern';

/** As the pages for lines at home tell them. The operator's pattern may fit longer numbers, too. */
export function isFixedLine(number: string): boolean {
  const pattern = configPattern('MSISDN_REGEX_FIXE', String.raw`^(\+267|267|00267)?([0-9]{7}|[0-9]{10})$`);
  return new RegExp(pattern).test(number);
}
