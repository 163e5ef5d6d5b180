import { configPattern } from '../../../backend/configPattern';
import { configValue } from '../../../backend/configValue';
import { openRoute } from '../../../core/navigation/navigation';
import { switchActiveLine } from './switchActiveLine';

/** As the pages for lines at home tell them. The operator's pattern may fit longer numbers, too. */
export function isFixedLine(number: string): boolean {
  const pattern = configPattern('MSISDN_REGEX_FIXE', String.raw`^(\+267|267|00267)?([0-9]{7}|[0-9]{10})$`);
  return new RegExp(pattern).test(number);
}

/** Goes on with another of the customer's lines; one at home has pages of its own in place of a session. */
export async function openLine(number: string, isAtHome: (number: string) => boolean): Promise<void> {
  if (isAtHome(number) && setsHomeLinesApart()) void openRoute('/telco/corvane-internet/');
  else await switchActiveLine(number);
}

export function setsHomeLinesApart(): boolean {
  return configValue('ATTACH_MSISDN_CHECK_FIXE', 'boolean', true);
}
