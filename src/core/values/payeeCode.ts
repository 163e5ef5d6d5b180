import { isMobile, nationalNumber } from './phoneNumber';
import { plainCode } from './plainCode';

/** The code of a shop or an agent as it is sent. Many are phone numbers, and people write these as if to dial them. */
export function payeeCode(written: string): string {
  const number = nationalNumber(written);
  return isMobile(number) ? number : plainCode(written);
}
