import { expect, test, vi } from 'vitest';
import { AddressBook } from '../../../platform/AddressBook';
import { deviceContact } from '../../../platform/DeviceContact';
import { MemoryJsonStore } from '../../../platform/JsonStore';
import { fakeVault } from '../../../testing/fakeVault';
import { SponsorContactList } from './SponsorContactList';
import { beneficiaryNumberPattern } from './sponsorContacts';

const person = (displayName: string, ...numbers: string[]) =>
  deviceContact({ displayName, phones: numbers.map((value) => ({ value })) });

test('numbers of Mali and of the corridors may be sponsored', () => {
  expect(beneficiaryNumberPattern()).toMatch(
    /^\(\^\(\(0\+\|\\\+\)223\)\?\(\[78569]\[0-9]\{7}\)\$\)\|\^\(0\+\|\\\+\)267\|/,
  );
  const fits = (number: string) => new RegExp(beneficiaryNumberPattern()).test(number);
  expect(
    ['71234567', '+22371234567', '+26731234567', '+233201234567', '31234567', '+33612345678'].map(fits),
  ).toEqual([true, true, true, true, false, false]);
});

test('shows who can still be invited, also when they were shared on another page', async () => {
  const people = [
    person('Thabo', '0026771234567', '71 23 45 67'),
    person('Ama', '+233201234567'),
    person('Office', '31'),
  ];
  const book = new AddressBook(new MemoryJsonStore(), fakeVault, async () => people);
  const postJson = vi.fn(async (_path: string, sent: { contactId: string; displayName: string }[]) =>
    sent.filter(({ displayName }) => displayName === 'Thabo'),
  );
  const list = new SponsorContactList({ postJson } as never, book);
  await list.loadSponsoringContacts();
  expect([list.open.value, postJson.mock.calls]).toEqual([[], []]);
  // Nobody knows whether there is nobody.
  postJson.mockRejectedValueOnce(new Error('no network'));
  await list.shareContacts();
  expect(list.open).toMatchObject({ value: undefined, problem: expect.any(String) });

  expect(list.hasOnlyOthers.value).toBe(false);

  await book.shareContacts();
  await list.loadSponsoringContacts();
  expect(list.open.value).toMatchObject([{ name: 'Thabo', msisdn: '71234567', initial: '267' }]);
  expect(postJson.mock.lastCall?.[1]).toEqual([
    { contactId: expect.any(String), displayName: 'Ama', phoneNumbers: [{ value: '+233201234567' }] },
    { contactId: expect.any(String), displayName: 'Thabo', phoneNumbers: [{ value: '71234567' }] },
  ]);

  postJson.mockRejectedValueOnce(new Error('no network'));
  await list.shareContacts();
  expect(list.open).toMatchObject({
    value: [{ name: 'Thabo' }],
    isLoading: false,
    problem: expect.any(String),
  });
});

test('contacts of whom none has a fitting number are told from none at all', async () => {
  const book = new AddressBook(new MemoryJsonStore(), fakeVault, async () => [person('Office', '31')]);
  const list = new SponsorContactList({} as never, book);
  await list.loadSponsoringContacts();
  expect([list.open.value, list.hasOnlyOthers.value]).toEqual([[], false]);
  await list.shareContacts();
  expect([list.open.value, list.hasOnlyOthers.value]).toEqual([[], true]);
});
