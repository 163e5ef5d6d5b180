import { expect, test } from 'vitest';
import { beginningOf } from './beginningOf';

test.each([
  ['Un casque <b>l&eacute;ger</b>', 9, 'Un casque'],
  ['Un casque <b>l&eacute;ger</b>', 12, 'Un casque'],
  ['Un casque <b>l&eacute;ger</b>', 18, 'Un casque <b>l'],
  ['Un casque <b>l&eacute;ger</b>', 22, 'Un casque <b>l&eacute;'],
])('%s, cut after %i characters, ends with no half of a tag or a letter', (html, length, beginning) => {
  expect(beginningOf(html, length)).toBe(beginning);
});
