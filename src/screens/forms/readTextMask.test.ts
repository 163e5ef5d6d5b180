import { expect, it, vi } from 'vitest';
import type { TextEdit } from '../../widgets/fields/inputMask';
import { plainAmount, readTextMask } from './readTextMask';

vi.mock('../../widgets/format/currentLocaleTag', () => ({ currentLocaleTag: () => 'en_BW' }));

/** "12|3" is a text whose caret stands before the 3. */
const read = (marked: string): TextEdit => ({ text: marked.replace('|', ''), caret: marked.indexOf('|') });
const show = ({ text, caret }: TextEdit) => `${text.slice(0, caret)}|${text.slice(caret)}`;

it.each([
  ['money', '123|', '1234|', '1 234|'],
  ['money', '1 234|', '1 234a|', '1 234|'],
  ['money', '|', '1\u202f250\u00a0P|', '1 250|'],
  ['money', '1.25|', '1.250|', '1.250|'],
  ['money', '|', '1,250|', '1 250|'],
  ['money', '1| 234', '| 234', '|234'],
  ['money', '1 234|', '1 23|', '123|'],
  ['money', '1 |234', '1|234', '1|234'],
  ['money', '12.50|', '12.5|', '12.5|'],
  ['money', '1 250|', '1 250,|', '1 250.|'],
  ['money: :4', '1 250.7|', '1 250.75|', '1 250.75|'],
  ['money', '|', '1 250,75|', '1 250.75|'],
  ['money:,:4', '1,234|', '1,2345|', '1,234|'],
  ['money:,:4', '12|', '12,|', '12.|'],
  ['money:.:5', '1.234|', '1.2345|', '12.345|'],
  ['money:.:5', '12|', '12.|', '12,|'],
  ['money::5', '123|', '1234|', '1,234|'],
  ['num', '12|', '12a3|', '123|'],
  ['00-00-00-00', '77-12|', '77-123|', '77-12-3|'],
  ['00-00-00-00', '77|', '77x|', '77|'],
  ['SS-000', 'bw|', 'bw1|', 'bw-1|'],
  ['AAA:A=[0-9]', '1|', '1b|', '1|'],
  [String.raw`XX:X?=[a-c\,]`, 'a|', 'a,|', 'a,|'],
])('with the mask %s, %s edited to %s shows %s', (mask, before, after, expected) => {
  expect(show(readTextMask(mask)!(read(before), read(after)))).toBe(expected);
});

it.each([
  ['1,250.75', '1250.75'],
  ['50.', '50'],
  ['50..100', '50..100'],
])('scripts read the amount %s as %s', (shown, read) => {
  expect(plainAmount(shown, ',')).toBe(read);
});
