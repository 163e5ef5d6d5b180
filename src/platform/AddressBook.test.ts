import { expect, test } from 'vitest';
import { fakeVault } from '../testing/fakeVault';
import { AddressBook } from './AddressBook';
import { deviceContact } from './DeviceContact';
import { MemoryJsonStore } from './JsonStore';
import { readVCards } from './readVCards';

const FILE = [
  'BEGIN:VCARD',
  'VERSION:2.1',
  'N;CHARSET=UTF-8;ENCODING=QUOTED-PRINTABLE:Kgosi;=C3=89ric;;;',
  'FN;CHARSET=UTF-8;ENCODING=QUOTED-PRINTABLE:=C3=89ric=',
  ' Kgosi',
  'TEL;CELL:71 23 45 67',
  'TEL;TYPE=HOME,VOICE:3999999',
  'PHOTO;ENCODING=BASE64;JPEG:/9j/4AAQSkZJRgABAQ==',
  'END:VCARD',
  'BEGIN:VCARD',
  'VERSION:4.0',
  'FN:\u202eBoutique\\, ',
  ' Thabo',
  'item1.TEL;VALUE=uri;TYPE=cell:tel:+267-72-000-111',
  'END:VCARD',
].join('\r\n');

test("a phone's exported address book is read, in its old and its new form", () => {
  expect(readVCards(FILE)).toMatchObject([
    {
      displayName: 'Éric Kgosi',
      givenName: 'Éric',
      familyName: 'Kgosi',
      phones: [
        { label: 'cell', value: '71 23 45 67' },
        { label: 'home', value: '3999999' },
      ],
    },
    { displayName: 'Boutique, Thabo', phones: [{ label: 'cell', value: '+267-72-000-111' }] },
  ]);
  expect(readVCards('not a contact file')).toEqual([]);
});

test('photos in an address book hold up nobody', () => {
  const photo = `PHOTO;ENCODING=b;TYPE=JPEG:/9j/${`\r\n ${'A'.repeat(74)}`.repeat(40_000)}`;
  const people = readVCards(FILE.replaceAll('END:VCARD', `${photo}\r\nEND:VCARD`));
  expect(people.map(({ displayName }) => displayName)).toEqual(['Éric Kgosi', 'Boutique, Thabo']);
});

test('shared contacts stay on the device; only the same person is replaced; a full device takes them, too', async () => {
  const person = (displayName: string, ...numbers: string[]) =>
    deviceContact({ displayName, phones: numbers.map((value) => ({ value })) });
  const choices = [
    [person('Ama', '71 00 00 01'), person('', '71000002'), person('Without a number')],
    [person('Without a number')],
    [person('Ama', '71000003'), person('Ama', '72000001', '+267 71000001'), person('', '71000004')],
  ];
  const store = new MemoryJsonStore();
  store.values.set('address-book', [person('Zola', '71000009')]); // where earlier releases keep them
  const book = new AddressBook(store, fakeVault, async () => choices.shift());
  const areFound = [];
  for (let times = 0; times < 4; times++) areFound.push(await book.shareContacts());
  // A file without anybody is worth a word; whoever chooses none needs none.
  expect(areFound).toEqual([true, false, true, true]);

  const people = await new AddressBook(store, fakeVault).readContacts();
  expect([...store.values]).toEqual([['people', expect.objectContaining({ sealed: true })]]);
  expect(people.map(({ displayName, phones }) => [displayName, phones[0]?.value])).toEqual([
    ['Zola', '71000009'],
    ['', '71000002'],
    ['Ama', '71000003'],
    ['Ama', '72000001'],
    ['', '71000004'],
  ]);

  store.update = () => Promise.reject(new Error('The disk is full'));
  choices.push([person('Neo', '4')]);
  await book.shareContacts();
  expect((await book.readContacts()).at(-1)?.displayName).toBe('Neo');

  store.read = () => Promise.reject(new Error('Nothing may be kept'));
  const closed = new AddressBook(store, fakeVault, async () => [person('Neo', '4')]);
  expect(await closed.readContacts()).toEqual([]);
  await closed.shareContacts();
  expect(await closed.readContacts()).toHaveLength(1);
});
