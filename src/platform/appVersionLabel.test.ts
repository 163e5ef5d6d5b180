import { expect, it } from 'vitest';
import { appVersionLabel } from './appVersionLabel';

it('names the version, known or not', () => {
  expect(appVersionLabel({ appVersion: '3.4.0', appBuild: '112' })).toBe('3.4.0(112)');
  expect(appVersionLabel({})).toBe('1.0.0(1)');
});
