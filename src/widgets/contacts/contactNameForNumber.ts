import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { normaliseMsisdn } from '../../core/values/normaliseMsisdn';
import { AddressBook } from '../../platform/AddressBook';
import { cleanNumber } from './deviceContacts';

/** Whether the customer has shared contacts with the app. A browser opens the address book for a tap only, not for a question. */
export async function hasContactsPermission(): Promise<boolean> {
  return (await container.get(AddressBook).readContacts()).length > 0;
}

/** How the customer calls whoever has a number; the number itself when nobody has it. Never fails. */
export async function contactNameForNumber(number: string, fallback = number): Promise<string> {
  try {
    const people = await container.get(AddressBook).readContacts();
    if (!people.length) return fallback;
    const wanted = comparable(number);
    const owners = people.filter(({ phones }) =>
      phones.some(({ value }) => comparable(value ?? '') === wanted),
    );
    if (!wanted || !owners.length) return number;
    return owners.find(({ displayName }) => displayName)?.displayName ?? fallback;
  } catch (error) {
    debugLog('A name could not be looked up', error);
    return fallback;
  }
}

function comparable(number: string): string {
  return normaliseMsisdn(cleanNumber(number));
}
