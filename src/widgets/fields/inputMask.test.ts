import { describe, expect, it } from 'vitest';
import { groupByMask, maskEdit, maskText, type TextEdit } from './inputMask';

/** "12-3|4" is a text whose caret stands before the 4. */
const edit = (shown: string): TextEdit => ({ text: shown.replace('|', ''), caret: shown.indexOf('|') });
const shown = ({ text, caret }: TextEdit) => `${text.slice(0, caret)}|${text.slice(caret)}`;

describe('inputMask', () => {
  it.each([
    ['00-00-00-00', '71234567', '71-23-45-67'],
    ['00-00-00-00', '712', '71-2'],
    ['00-00-00-00', '71 23 45 67 89', '71-23-45-67'],
    ['0-0-0-0', '4821', '4-8-2-1'],
    ['AA-0000', 'AB1234', 'AB-1234'],
    ['num', '71 23x', '7123'],
    ['XX-0:X=[a-c]', 'ad b7', 'ab-7'],
    ['+(00) 00', '123', '+(12) 3'],
    ['00-00', '', ''],
  ])('%s shows %j as %j', (mask, typed, expected) => {
    expect(maskText(mask, typed)).toBe(expected);
  });

  it.each([
    ['123456', '12-34-56'],
    ['71234567', '71-23-4567'],
    ['AG-12', 'AG-12'],
    ['AB1234', 'AB-12-34', 'AA-00-00'],
    ['AB123456', 'AB-12-3456', 'AA-00-00'],
  ])('a code from elsewhere stays whole: %s', (code, expected, mask = '00-00-00') => {
    expect(groupByMask(mask, code)).toBe(expected);
  });

  it.each([
    ['a digit at the end', '71|', '712|', '71-2|'],
    ['a digit in the middle', '71-|34', '71-2|34', '71-2|3-4'],
    ['a letter', '71|', '71x|', '71|'],
    ['one digit too many', '71-23-45-67|', '71-23-45-678|', '71-23-45-67|'],
    ['a pasted number that is too long', '|', '7190020055|', '|'],
    ['one digit too many in the middle', '71-|23-45-67', '71-9|23-45-67', '71-|23-45-67'],
    ['backspace behind a digit', '71-2|', '71-|', '71|'],
    ['backspace behind a dash', '71-|23', '71|23', '7|2-3'],
    ['delete before a dash', '71|-23', '71|23', '71|-3'],
    ['a selection cut out', '71-23-45|', '7|45', '7|4-5'],
    ['a pasted number', '|', '71234567|', '71-23-45-67|'],
    ['everything deleted', '7|', '|', '|'],
  ])('%s: %s becomes %s and shows %s', (_what, before, after, expected) => {
    expect(shown(maskEdit('00-00-00-00', edit(before), edit(after)))).toBe(expected);
  });
});
