/*
 * Checks how a number gets its name from the address book, and what serves instead when there is
 * no name or no book. The bound address book reads the people variable at each call, so a test can
 * swap in an empty list, an error or a promise that stays pending.
 */
import { beforeEach, expect, test } from 'vitest';
import { container } from '../../core/Container';
import { AddressBook } from '../../platform/AddressBook';
import { type DeviceContact, deviceContact } from '../../platform/DeviceContact';
import { contactNameForNumber } from './contactNameForNumber';

let people: DeviceContact[] | Error | Promise<never>;
beforeEach(() => {
  // Shares its number with Naledi but has no name, so the later entry must fill the gap.
  people = [
    deviceContact({ displayName: '', phones: [{ value: '71 23 45 67' }] }),
    deviceContact({ displayName: 'Naledi', phones: [{ value: '3999999' }, { value: '+267 71-23-45-67' }] }),
    deviceContact({ displayName: '', phones: [{ value: '72000001' }] }),
  ];
  const readContacts = async () => {
    if (people instanceof Error) throw people;
    return people;
  };
  container.bind(AddressBook, () => ({ readContacts }) as unknown as AddressBook);
});

// The fallback serves for 72000001, who is listed without a name; 79999999 is not listed and stays
// a number.
test.each([
  ['0026771234567', 'Naledi'],
  ['71234567', 'Naledi'],
  ['72000001', 'the agent'],
  ['79999999', '79999999'],
  ['', ''],
])('%s is called "%s"', async (number, name) => {
  expect(await contactNameForNumber(number, 'the agent')).toBe(name);
});

test('without contacts, or when they cannot be read or never arrive, the fallback serves, else the number', async () => {
  for (const state of [[], new Error('broken'), new Promise<never>(() => {})]) {
    people = state;
    expect(await contactNameForNumber('71234567', 'the agent')).toBe('the agent');
    expect(await contactNameForNumber('71234567')).toBe('71234567');
  }
});
