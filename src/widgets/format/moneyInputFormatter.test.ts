import { expect, test } from 'vitest';
import { moneyInputFormatter, moneyMask } from './moneyInputFormatter';

/** A "|" marks the caret. */
const read = (marked: string) => ({ text: marked.replace('|', ''), caret: marked.indexOf('|') });
const show = ({ text, caret }: { text: string; caret: number }) =>
  `${text.slice(0, caret)}|${text.slice(caret)}`;

test.each([
  ['a fourth digit', '123|', '1234|', '1 234|'],
  ['a digit in the middle', '1| 234', '19| 234', '19| 234'],
  ['a digit that moves the blanks', '12| 345', '129| 345', '129| 345'],
  ['a digit in the middle that adds a blank', '1|23', '19|23', '1 9|23'],
  ['the last digit deleted', '1 234|', '1 23|', '123|'],
  ['the first digit deleted', '|1 234', '| 234', '|234'],
  ['the blank deleted', '1 |234', '1|234', '1|234'],
  ['a decimal point', '1 234|', '1 234.|', '1 234.|'],
  ['a decimal', '1 234.|', '1 234.5|', '1 234.5|'],
  ['the comma of a French keyboard', '12|', '12,|', '12.|'],
  ['a digit before the point', '123|.5', '1234|.5', '1 234|.5'],
  ['a second point', '1.5|', '1.5.|', '1.5|'],
  ['a letter', '1 234|', '1 234a|', '1 234|'],
  ['a pasted amount', '|', '1234567|', '1 234 567|'],
  ['a pasted comma that may mean thousands', '|', '1,500|', '|'],
  ['too many digits', '1 234 567 890 123 456|', '1 234 567 890 123 4567|', '1 234 567 890 123 456|'],
  ['everything deleted', '5|', '|', '|'],
])('%s', (_name, before, after, shown) => {
  expect(show(moneyInputFormatter()(read(before), read(after)))).toBe(shown);
});

test('a mask for whole amounts refuses decimals, and groups with the separator it is given', () => {
  const mask = moneyMask(',', 9);
  expect(show(mask(read('123|'), read('1234|')))).toBe('1,234|');
  expect(show(mask(read('1,234|'), read('1,234.|')))).toBe('1,234|');
  expect(show(mask(read('123,456,789|'), read('123,456,7890|')))).toBe('123,456,789|');
});
