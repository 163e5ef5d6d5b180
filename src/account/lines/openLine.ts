import { configValue } from '../../backend/configValue';
import { openRoute } from '../../core/navigation/navigation';
import { switchActiveLine } from './switchActiveLine';

/** Goes on with another of the customer's lines; one at home has pages of its own in place of a session. */
export async function openLine(number: string, isAtHome: (number: string) => boolean): Promise<void> {
  if (isAtHome(number) && setsHomeLinesApart()) void openRoute('/telco/corvane-internet/');
  else await switchActiveLine(number);
}

export function setsHomeLinesApart(): boolean {
  return configValue('ATTACH_MSISDN_CHECK_FIXE', 'boolean', true);
}
