import { expect, it } from 'vitest';
import { readUserProfile } from '../../session/UserProfile';
import { userDisplayName } from './userDisplayName';

it.each([
  ['first', '  SECOND', 'First Second'],
  ['  naledi', 'kgosi ', ' Naledi Kgosi '],
  ['', 'KGOSI', '71\u00a000\u00a000\u00a001'],
])('calls "%s" "%s" by "%s"', (firstname, lastname, expected) => {
  expect(userDisplayName(readUserProfile({ info: { firstname, lastname } }), '71000001')).toBe(expected);
});
