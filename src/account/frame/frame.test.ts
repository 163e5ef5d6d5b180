import { expect, it } from 'vitest';
import { readUserProfile } from '../../session/UserProfile';
import { appVersionLabel } from './appVersionLabel';
import { userDisplayName } from './userDisplayName';

it.each([
  ['first', '  SECOND', 'First Second'],
  ['  naledi', 'kgosi ', ' Naledi Kgosi '],
  ['', 'KGOSI', '71\u00a000\u00a000\u00a001'],
])('calls "%s" "%s" by "%s"', (firstname, lastname, expected) => {
  expect(userDisplayName(readUserProfile({ info: { firstname, lastname } }), '71000001')).toBe(expected);
});

it('names the version, known or not', () => {
  expect(appVersionLabel({ appVersion: '3.4.0', appBuild: '112' })).toBe('3.4.0(112)');
  expect(appVersionLabel({})).toBe('1.0.0(1)');
});
