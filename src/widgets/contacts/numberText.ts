import { nationalNumber } from '../../core/values/phoneNumber';
import { spacedNumber } from '../../core/values/spacedNumber';
import type { ContactData } from './ContactData';
import { corridorForNumber, corridorList, homeCorridor } from './corridors';

type PhoneNumber = Pick<ContactData, 'msisdn' | 'initial'>;

/** A number as it is dialled from anywhere: "+233241234567". It is held in national form. */
export function dialledNumber({ msisdn, initial = homeCorridor.initial }: PhoneNumber): string {
  return `+${initial}${msisdn}`;
}

/** A number as people read it: "71 23 45 67" at home, "+233 241 23 45 67" abroad. */
export function numberText(phone: PhoneNumber): string {
  const isHome = (phone.initial ?? homeCorridor.initial) === homeCorridor.initial;
  return isHome ? spacedNumber(phone.msisdn) : fullNumberText(phone);
}

/** With the country's code in any case, for those who may be elsewhere. */
export function fullNumberText({ msisdn, initial = homeCorridor.initial }: PhoneNumber): string {
  return `+${initial}\u00a0${spacedNumber(msisdn)}`;
}

/**
 * A number as people read it, whatever way an address book or the back end has it: "+26771234567" is "71 23 45 67". What
 * holds letters is no phone number, and stays as it is.
 */
export function storedNumberText(number: string): string {
  if (/\p{L}/u.test(number)) return number;
  const { initial } = corridorForNumber(number, corridorList());
  return numberText({ msisdn: nationalNumber(number, initial), initial });
}
