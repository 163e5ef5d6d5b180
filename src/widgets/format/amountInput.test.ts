import { expect, test, vi } from 'vitest';
import { amountFault, amountInputText, editAmount, readAmount } from './amountInput';
import { currentLocaleTag } from './currentLocaleTag';

vi.mock('./currentLocaleTag', () => ({ currentLocaleTag: vi.fn(() => 'fr_BW') }));
vi.mock('../../core/translations/translate', () => ({ translate: (key: string) => key }));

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
  ['a decimal', '1 234,|', '1 234,5|', '1 234,5|'],
  ['a digit before the comma', '123|,5', '1234|,5', '1 234|,5'],
  ['a letter', '1 234|', '1 234a|', '1 234|'],
  ['everything deleted', '5|', '|', '|'],
  ['a pasted amount', '|', '1234567|', '1 234 567|'],
  ['a pasted comma before three digits', '1|', '1,500|', '1 500|'],
  ['the same in the middle of a longer amount', '|', '1,250,000.75|', '1 250 000.75|'],
  ['a pasted price', '|', '1\u202f250,75\u00a0P|', '1 250,75|'],
  ['a pasted part of 1', '|', '0,500|', '0,500|'],
])('%s', (_name, before, after, shown) => {
  expect(show(editAmount(read(before), read(after)))).toBe(shown);
});

test.each([
  ['a fourth digit', '123|', '1234|', '1,234|'],
  ['a fifth digit', '1,234|', '1,2345|', '12,345|'],
  ['a digit in the middle', '1|,234,567', '19|,234,567', '19|,234,567'],
  ['the last digit deleted', '1,234|', '1,23|', '123|'],
  ['the comma deleted', '1,|234', '1|234', '1|234'],
  ['a digit before the decimals', '123|.50', '1234|.50', '1,234|.50'],
  ['a comma for decimals', '12|', '12,|', '12,|'],
  ['a digit deleted under the caret', '|1,234', '|,234', '|234'],
  ['a selection replaced', '1,234,567|', '9|', '9|'],
  ['a pasted price', '|', 'P1,250.75|', '1,250.75|'],
])('in English, %s', (_name, before, after, shown) => {
  vi.mocked(currentLocaleTag).mockReturnValue('en_BW');
  expect(show(editAmount(read(before), read(after)))).toBe(shown);
});

/** Sign by sign, as on a phone. */
const typed = (text: string) =>
  [...text].reduce((before, sign) => {
    const next = before.text + sign;
    return editAmount(before, { text: next, caret: next.length });
  }, read('|')).text;

test.each([
  ['fr_BW', '12,5', 12.5, undefined],
  ['fr_BW', '1250,75', 1250.75, undefined],
  ['fr_BW', '1,000', undefined, 'TOO_MANY_DECIMALS'],
  ['fr_BW', '1.5.2', undefined, 'UNREADABLE'],
  ['en_BW', '1,000', 1000, undefined],
  ['en_BW', '12,500.5', 12500.5, undefined],
  ['en_BW', '12,5', 12.5, undefined],
  ['en_BW', '5.', 5, undefined],
  ['en_BW', '0.00', undefined, undefined],
  ['en_BW', ',', undefined, undefined],
])('in %s, "%s" typed is %s %s', (locale, text, amount, fault) => {
  vi.mocked(currentLocaleTag).mockReturnValue(locale);
  const shown = typed(text);
  expect([readAmount(shown), amountFault(shown)]).toEqual([amount, fault && `AMOUNT_FAULT.${fault}`]);
});

test('where only whole amounts are taken, decimals are a fault and stay in sight', () => {
  expect(['12', '12,', '12,5'].map((text) => amountFault(text, true))).toEqual([
    undefined,
    undefined,
    'AMOUNT_FAULT.DECIMALS',
  ]);
});

test('an amount is filled in as it is typed', () => {
  const write = (locale: string) => {
    vi.mocked(currentLocaleTag).mockReturnValue(locale);
    return [1000, 1250.5].map(amountInputText);
  };
  expect([write('fr_BW'), write('en_BW')]).toEqual([
    ['1 000', '1 250,5'],
    ['1,000', '1,250.5'],
  ]);
});
