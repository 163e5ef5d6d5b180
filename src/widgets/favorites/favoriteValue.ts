import { payeeCode } from '../../core/values/payeeCode';
import { isLandline, isMobile, nationalNumber } from '../../core/values/phoneNumber';
import { plainCode } from '../../core/values/plainCode';

/** How forms send what is typed into them, where that isn't a phone number. */
const OTHERS: ReadonlyMap<string, (written: string) => string> = new Map([
  ['FAVS.SERVICE.CASHOUT', payeeCode],
  ['FAVS.SERVICE.MERCHANTS', payeeCode],
  ['FAVS_SERVICE_NETTORA', nationalNumber],
  ['FAVS_SERVICE_STANDARD_BANK', plainCode],
  ['QR_CODES', (written) => written],
]);

/** A favourite's value as the form that it belongs to sends it, however it was typed: one thing is kept once. */
export function favoriteValue(key: string, written: string): string {
  return (OTHERS.get(key) ?? phoneNumber)(written);
}

/** What is none, such as a login or a service, stays as it is. */
function phoneNumber(written: string): string {
  const number = nationalNumber(written);
  return /^\+\d+$/.test(number) || isMobile(number) || isLandline(number) ? number : written;
}
