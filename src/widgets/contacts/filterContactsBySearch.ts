import { nationalNumber } from '../../core/values/phoneNumber';
import { searchMatcher } from '../../core/values/searchText';
import type { DeviceContactData } from './ContactData';

/** Keeps the contacts whose name or numbers hold every word of the search. */
export function filterContactsBySearch(
  contacts: readonly DeviceContactData[],
  search: string,
): readonly DeviceContactData[] {
  const matches = searchMatcher(search);
  // A pasted "+267 71 00 00 02" finds the "71000002" of the address book.
  const number = nationalNumber(search);
  const isNumber = /^\+?\d+$/.test(number);
  return contacts.filter(({ displayName, name, phoneNumbers }) => {
    const numbers = phoneNumbers.map(({ value = '' }) => value);
    return (
      matches(displayName || name, ...numbers) ||
      (isNumber && numbers.some((each) => nationalNumber(each).includes(number)))
    );
  });
}
