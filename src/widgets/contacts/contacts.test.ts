/*
 * Checks the path from raw address book entries, favourites and own lines to the contacts offered,
 * then the search through them and the country given to a number. The functions run unmocked on
 * small made-up lists.
 */
import { describe, expect, test } from 'vitest';
import { deviceContact } from '../../platform/DeviceContact';
import { contactData } from './ContactData';
import { ownNumberContacts, recentContactsFrom, typedNumberSuggestion } from './contactSources';
import { corridorForNumber, corridorList } from './corridors';
import { buildDeviceContactList } from './deviceContacts';
import { filterContactsBySearch } from './filterContactsBySearch';

const person = (displayName: string, ...numbers: string[]) => {
  const [givenName, familyName] = displayName.split(' ');
  return deviceContact({ displayName, givenName, familyName, phones: numbers.map((value) => ({ value })) });
};
/**
 * Fits eight digits from 7 on, with or without the home code, and whatever begins with Ghana's
 * code dialled from abroad. 3999999 fits neither half.
 */
const PATTERN = '^((0+|\\+)267)?7[0-9]{7}$|^(0+|\\+)233';

describe('the address book', () => {
  test('lists each person with the numbers that fit, cleaned and without repetitions', () => {
    const people = [
      person('Zed', '71000008'),
      person('kagiso Kgosi', '71 23 45 67', '71-23-45-67', '+267 71234567', '3999999', '00267 (72) 111.222'),
      person('Éric Mensah', '+233 20 123 4567'),
      person('Fixed Line', '3999999'),
      person('', '71000009'),
    ];
    // Kagiso's first three numbers are one in national form, so the first spelling stays; 3999999
    // doesn't fit, and the last is cleaned to +26772111222. The nameless person goes by the
    // number, and É sorts as E, before k.
    const list = buildDeviceContactList(people, PATTERN, corridorList());
    expect(
      list.map((it) => [
        it.displayName,
        it.initials,
        it.country,
        ...it.phoneNumbers.map(({ value }) => value),
      ]),
    ).toEqual([
      ['71000009', '', 'bw', '71000009'],
      ['Éric Mensah', 'ÉM', 'gh', '+233201234567'],
      ['kagiso Kgosi', 'KK', 'bw', '71234567', '+26772111222'],
      ['Zed', 'Z', 'bw', '71000008'],
    ]);
  });

  test('a broken pattern from outside fits nobody', () => {
    expect(buildDeviceContactList([person('Ama', '71000001')], '[7')).toEqual([]);
  });

  test('without corridors everybody is at home', () => {
    const [ama] = buildDeviceContactList([person('Ama', '+233201234567')], PATTERN);
    // The default list holds just home, so +233 names no country in it.
    expect(ama).toMatchObject({ initial: '267', country: 'bw' });
  });
});

describe('the search', () => {
  const names = ['Jean-Paul Dupont', 'Éric Tau', 'éric Moeti', 'ERIC (Pro)'];
  // The numbers end in 60 to 63, in the order of the names.
  const people = names.map((name, index) => contactData({ name, msisdn: `71 23 45 6${index}` }));

  // Words may stand in any order and may mix name and digits: "eric 4562" leaves the third person.
  // A country code alone finds nobody, ".*" is plain text and not a pattern, and a blank search
  // keeps all.
  test.each([
    ['jean paul', ['Jean-Paul Dupont']],
    ['paul jean', ['Jean-Paul Dupont']],
    ['eric', ['Éric Tau', 'éric Moeti', 'ERIC (Pro)']],
    ['eric 4562', ['éric Moeti']],
    ['71-23-45-60', ['Jean-Paul Dupont']],
    ['\u2066+267 71.23.45.60\u2069', ['Jean-Paul Dupont']],
    ['(pro)', ['ERIC (Pro)']],
    ['+267', []],
    ['.*', []],
    [' ', names],
  ])('"%s" finds %j', (search, found) => {
    expect(filterContactsBySearch(people, search).map(({ name }) => name)).toEqual(found);
  });
});

test('the first three favourites are the recent contacts, with the country that was kept with them or that their digits name', () => {
  // Just the second carries a country; its initials are an object instead of text and must come
  // out undefined.
  const favorites = ['1', '2', '+254712345678', '4'].map((value) => ({
    key: 'K',
    value,
    name: `Friend ${value}`,
    extra: value === '2' ? { country: 'gh', initial: '233', initials: {} } : null,
  }));
  const recents = recentContactsFrom(favorites);
  expect(recents.map(({ msisdn }) => msisdn)).toEqual(['1', '2', '+254712345678']);
  expect(recents[1]).toMatchObject({ name: 'Friend 2', country: 'gh', initial: '233', initials: undefined });
  // The first has neither a kept country nor a code in its digits and falls to home; +254 names
  // Kenya.
  expect(recents.map(({ country }) => country)).toEqual(['bw', 'gh', 'ke']);
});

test('of the own numbers those are offered that fit', () => {
  // 3912345 doesn't fit and drops out. The second line has an empty name because its label stands
  // in displayName alone.
  const own = ownNumberContacts(['71000001', '3912345', '72000002'], PATTERN);
  expect(own.map(({ msisdn, name }) => [msisdn, name])).toEqual([
    ['71000001', 'BUY_FORFAIT_AND_DATA.MY_SELF'],
    ['72000002', ''],
  ]);
});

// A code in the typed digits beats the chosen country, the chosen one comes next, and home serves
// when there is none or 999 matches no corridor.
test.each([
  ['+233201234567', '267', 'gh'],
  ['201234567', '233', 'gh'],
  ['71234567', undefined, 'bw'],
  ['201234567', '999', 'bw'],
])('%s typed with the country %s belongs to %s', (typed, countryCode, country) => {
  expect(typedNumberSuggestion(typed, countryCode, corridorList())).toMatchObject({ msisdn: typed, country });
});

test('a number is matched with its country however it is written', () => {
  const countryOf = (number: string) => corridorForNumber(number, corridorList()).country;
  // Both 00 and + lead abroad; 260971 without them is a number at home.
  expect(['00 260 97 123', '+260971', '260971', '0267 71'].map(countryOf)).toEqual(['zm', 'zm', 'bw', 'bw']);
});
