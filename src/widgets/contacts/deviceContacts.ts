import type { CountryEntry } from '../../backend/config/parseCorridors';
import { cleanNumber, nationalNumber } from '../../core/values/phoneNumber';
import { readPattern } from '../../core/values/readPattern';
import type { DeviceContact } from '../../platform/DeviceContact';
import { contactData, type DeviceContactData } from './ContactData';
import { corridorForNumber } from './corridors';

/** Made once: sorting a thousand people asks it ten thousand times. */
const alphabet = new Intl.Collator();

/** The people of the address book who have a number that fits the pattern, by name. */
export function buildDeviceContactList(
  contacts: readonly DeviceContact[],
  pattern: string,
  corridors?: readonly CountryEntry[],
): DeviceContactData[] {
  return keepFittingNumbers(contacts, pattern)
    .map((contact) => {
      const { initial, country } = corridorForNumber(contact.firstNumber, corridors);
      return contactData({
        msisdn: contact.firstNumber,
        name: contact.displayName || contact.firstNumber,
        phoneNumbers: contact.phones,
        initials: initialsOfContact(contact),
        initial,
        country,
      });
    })
    .sort(byName);
}

type FittingContact = DeviceContact & { firstNumber: string };

/** Tells which numbers fit, with or without the country's code. A broken pattern fits none. */
export function numberTest(pattern: string): (number: string) => boolean {
  const fits = readPattern(pattern || '.*');
  return (number) => fits !== undefined && (fits.test(number) || fits.test(nationalNumber(number)));
}

/** Leaves each person the numbers that fit, cleaned and each one once, and drops who has none. */
export function keepFittingNumbers(contacts: readonly DeviceContact[], pattern: string): FittingContact[] {
  const fits = numberTest(pattern);
  return contacts.flatMap((contact) => {
    // Many people have a friend's number twice, with and without the country's code.
    const phones = new Map<string, { label?: string; value: string }>();
    for (const { label, value = '' } of contact.phones) {
      const number = cleanNumber(value);
      const known = nationalNumber(number);
      if (number && !phones.has(known) && fits(number)) phones.set(known, { label, value: number });
    }
    const kept = [...phones.values()];
    return kept[0] ? [{ ...contact, phones: kept, firstNumber: kept[0].value }] : [];
  });
}

export function initialsOfContact({ givenName, familyName }: DeviceContact): string {
  return (givenName.charAt(0) + familyName.charAt(0)).toUpperCase();
}

/** As people look for them: neither capitals nor accents matter. */
export function byName(one: DeviceContactData, other: DeviceContactData): number {
  return alphabet.compare(one.displayName ?? '', other.displayName ?? '');
}
