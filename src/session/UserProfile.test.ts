/*
 * Checks that `readUserProfile` takes both the back end's record and its own output after a trip
 * through JSON, and that malformed input gives empty fields rather than an exception.
 */
import { expect, test } from 'vitest';
import { readUserProfile } from './UserProfile';

/**
 * The numeric id and the second, numeric phone number are there to show that both come out as
 * text.
 */
const fromBackEnd = {
  msisdn: '71000001',
  info: {
    id: 7,
    firstname: 'Naledi',
    lastname: 'Kgosi',
    birthDate: '1994-05-17T00:00:00.000Z',
    numbers: ['71000001', 71000009],
    individualIdentification: { cardType: 'OMANG', cardId: '123456789' },
  },
  offer: { offerName: 'Confort', offerCode: 'C1', offerType: 'PREPAID' },
};

test('the profile survives being stored and read again', () => {
  const profile = readUserProfile(fromBackEnd);
  expect(profile).toMatchObject({
    info: { id: '7', firstName: 'Naledi', cardId: '123456789', numbers: ['71000001', '71000009'] },
    offer: { name: 'Confort', code: 'C1', type: 'PREPAID' },
    class: 'CQL',
  });
  // JSON turns the birth date into a string and keeps the new field names, such as `firstName` for
  // `firstname`, so this second reading takes the other branch of the fallbacks.
  expect(readUserProfile(JSON.parse(JSON.stringify(profile)))).toEqual(profile);
});

test.each([
  undefined,
  null,
  'text',
  [],
  { info: 'x', offer: [] },
  { info: { birthDate: 'soon', numbers: 5 } },
])('a record of the wrong shape (%j) gives an empty profile', (source) => {
  expect(readUserProfile(source)).toMatchObject({
    msisdn: '',
    info: { firstName: '', birthDate: null, numbers: [] },
  });
});
