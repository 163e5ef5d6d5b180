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
  return contacts.filter((contact) => {
    const texts = [
      normalizeSearchText(contact.displayName || contact.name, ''),
      ...contact.phoneNumbers.map(({ value = '' }) => value.replace(/\s/g, '')),
    ].map((text) => text.toLowerCase());
    return words.every((word) => texts.some((text) => text.includes(word)));
  });
}
