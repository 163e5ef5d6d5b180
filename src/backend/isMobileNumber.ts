import { configPattern } from './configPattern';

/** Whether a number, written as at home, belongs to a mobile phone rather than to a box. */
export function isMobileNumber(number: string): boolean {
  return new RegExp(configPattern('MSISDN_REGEX_MOBILE', '^[0-9]{8}$')).test(number);
}
