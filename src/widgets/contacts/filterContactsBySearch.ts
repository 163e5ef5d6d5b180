import { nationalNumber } from '../../core/values/phoneNumber';
import { normalizeSearchText } from '../../core/values/searchText';
import type { DeviceContactData } from './ContactData';

/** Keeps the contacts whose name or numbers hold every word of the search. */
export function filterContactsBySearch(
  contacts: readonly DeviceContactData[],
  search: string,
): readonly DeviceContactData[] {
  const words = normalizeSearchText(search)
    .split(' ')
    .filter((word) => word !== '')
    .map((word) => word.toLowerCase());
  if (!words.length) return contacts;
  // A pasted "+267 71 00 00 02" finds the "71000002" of the address book.
  const number = nationalNumber(search);
  const isNumber = /^\+?\d+$/.test(number);
  return contacts.filter((contact) => {
    if (isNumber && contact.phoneNumbers.some(({ value = '' }) => nationalNumber(value).includes(number)))
      return true;
    const texts = [
      normalizeSearchText(contact.displayName || contact.name, ''),
      ...contact.phoneNumbers.map(({ value = '' }) => value.replace(/\s/g, '')),
    ].map((text) => text.toLowerCase());
    return words.every((word) => texts.some((text) => text.includes(word)));
  });
}
