import { nationalNumber } from '../../core/values/phoneNumber';
import type { ContactData } from './ContactData';

/** What somebody is called; "" for whom lists name by the number. */
export function personName({
  name,
  msisdn,
  initial,
}: Pick<ContactData, 'name' | 'msisdn' | 'initial'>): string {
  const isNumber = nationalNumber(name, initial) === nationalNumber(msisdn, initial);
  return isNumber ? '' : name.trim();
}
