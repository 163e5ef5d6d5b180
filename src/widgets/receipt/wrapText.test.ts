import { expect, test } from 'vitest';
import { wrapText } from './wrapText';

test.each([
  ['short', ['short']],
  ['two words here', ['two words', 'here']],
  ['1234567890123 end', ['1234567890', '123 end']],
  ['pay 1\u00a0000\u00a0000 P', ['pay', '1\u00a0000\u00a0000', 'P']],
  ['', ['']],
])('%j', (text, lines) => {
  expect(wrapText(text, (line) => line.length <= 10)).toEqual(lines);
});
