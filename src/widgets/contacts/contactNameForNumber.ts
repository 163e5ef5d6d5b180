import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { inTime } from '../../core/values/inTime';
import { nationalNumber } from '../../core/values/phoneNumber';
import { AddressBook } from '../../platform/AddressBook';
import type { DeviceContact } from '../../platform/DeviceContact';

type NameOf = (number: string, fallback?: string) => string;

/** Phones whose storage hangs pay without names. */
const PATIENCE_MS = 1000;

/** How the customer calls whoever has a number; the number itself when nobody has it. Never fails. */
export async function contactNameForNumber(number: string, fallback = number): Promise<string> {
  return (await readContactNames())(number, fallback);
}

/** The same for a whole list: an address book of a thousand people is gone through once, not for each number. */
export async function readContactNames(): Promise<NameOf> {
  try {
    const people = await inTime(container.get(AddressBook).readContacts(), PATIENCE_MS);
    if (people?.length) return lookUpIn(people);
  } catch (error) {
    debugLog('Names could not be looked up', error);
  }
  return (number, fallback = number) => fallback;
}

function lookUpIn(people: readonly DeviceContact[]): NameOf {
  const names = new Map<string, string>();
  for (const { displayName, phones } of people) {
    for (const { value = '' } of phones) {
      const number = nationalNumber(value);
      names.set(number, names.get(number) || displayName);
    }
  }
  return (number, fallback = number) => {
    const wanted = nationalNumber(number);
    const name = wanted ? names.get(wanted) : undefined;
    return name === undefined ? number : name || fallback;
  };
}
