import { expect, test, vi } from 'vitest';
import { setOperatorValues } from '../../testing/operatorValues';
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
  ['the same in the middle of a longer amount', '|', '1,250,000.75|', '1 250 000,75|'],
  ['a pasted price', '|', '1\u202f250,75\u00a0P|', '1 250,75|'],
  ['a pasted part of 1', '|', '0,500|', '0,500|'],
  ['the same over what was there', '|0', '0,500|', '0,500|'],
  ['an amount dropped before another', '5|', '|1 2505', '12 505|'],
  ['one digit too many', '1 234 567 890 123 456|', '1 234 567 890 123 4567|', '1 234 567 890 123 456|'],
  ['too many dropped before an amount', '5|', '|123456789012345675', '5|'],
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
  ['a comma for decimals', '12|', '12,|', '12.|'],
  ['a digit deleted under the caret', '|1,234', '|,234', '|234'],
  ['a selection replaced', '|1,234,567', '9|', '9|'],
  ['another amount pasted over one that looks alike', '|1,000', '1,00|', '1.00|'],
  ['a pasted price', '|', 'P1,250.75|', '1,250.75|'],
])('in English, %s', (_name, before, after, shown) => {
  vi.mocked(currentLocaleTag).mockReturnValue('en_BW');
  expect(show(editAmount(read(before), read(after)))).toBe(shown);
});

/** Key by key, as on a phone: "<" deletes, "{" and "}" lead to the start and to the end, "[1,250]" is pasted. */
const play = (keys: string) =>
  (keys.match(/\[.*?\]|./g) ?? []).reduce((before, key) => {
    const { text, caret } = before;
    if (key === '{') return { text, caret: 0 };
    if (key === '}') return { text, caret: text.length };
    const given = key === '<' ? '' : key.replace(/[[\]]/g, '');
    const start = text.slice(0, key === '<' ? Math.max(caret - 1, 0) : caret) + given;
    return editAmount(before, { text: start + text.slice(caret), caret: start.length });
  }, read('|')).text;

test.each([
  ['fr_BW', '1250,75', '1 250,75', 1250.75],
  ['fr_BW', '1250.75', '1 250,75', 1250.75],
  ['fr_BW', '1,000', '1,000', 'TOO_MANY_DECIMALS'],
  ['fr_BW', '12,505<', '12,50', 12.5],
  ['fr_BW', '1.5.2', '1,5,2', 'UNREADABLE'],
  ['fr_BW', '[1,250.50]', '1 250,50', 1250.5],
  ['fr_BW', '[1 250,50 P]<<<', '1 250', 1250],
  ['fr_BW', '[12 P 50]', '12,,50', 'UNREADABLE'],
  ['en_BW', '[1e300]', '1..300', 'UNREADABLE'],
  ['fr_BW', '1,5[00]', '1,500', 'TOO_MANY_DECIMALS'],
  ['fr_BW', '10500{}<<', '105', 105],
  ['fr_BW', '500{10', '10 500', 10500],
  ['fr_BW', '0500', '0500', 500],
  ['en_BW', '1250.50', '1,250.50', 1250.5],
  ['en_BW', '12,5', '12.5', 12.5],
  ['en_BW', '12,505', '12.505', 'TOO_MANY_DECIMALS'],
  ['en_BW', '12,505<', '12.50', 12.5],
  ['en_BW', '12,505<<<<', '12', 12],
  ['en_BW', '[P1,250.50]', '1,250.50', 1250.5],
  ['en_BW', '[12,500]<', '1,250', 1250],
  ['en_BW', '[0,500]', '0.500', 'TOO_MANY_DECIMALS'],
  ['en_BW', '1234567<<', '12,345', 12345],
  ['en_BW', '500{10', '10,500', 10500],
  ['en_BW', '500{,', '.500', 'TOO_MANY_DECIMALS'],
  ['en_BW', '0500', '0500', 500],
  ['en_BW', '0500{2', '20,500', 20500],
  ['en_BW', '5.', '5.', 5],
  ['en_BW', '0.00', '0.00', undefined],
  ['en_BW', ',', '.', undefined],
])('in %s, %s shows "%s", and that is what counts', (locale, keys, shown, amount) => {
  vi.mocked(currentLocaleTag).mockReturnValue(locale);
  const text = play(keys);
  const fault = amountFault(text)?.replace('AMOUNT_FAULT.', '');
  expect([text, fault ?? readAmount(text)]).toEqual([shown, amount]);
});

test('the first digit of an amount can be replaced', () => {
  for (const [locale, before, between, after] of [
    ['fr_BW', '10 500', '0500', '20 500'],
    ['en_BW', '10,500', '0500', '20,500'],
  ] as const) {
    vi.mocked(currentLocaleTag).mockReturnValue(locale);
    const deleted = editAmount({ text: before, caret: 1 }, { text: before.slice(1), caret: 0 });
    const typed = editAmount(deleted, { text: `2${deleted.text}`, caret: 1 });
    expect([deleted.text, readAmount(deleted.text), typed.text]).toEqual([between, 500, after]);
  }
});

test('where only whole amounts are taken, decimals are a fault and stay in sight', () => {
  const faults = [undefined, undefined, 'AMOUNT_FAULT.DECIMALS'];
  expect(['12', '12,', '12,5'].map((text) => amountFault(text, true))).toEqual(faults);
  setOperatorValues({ ALLOW_DECIMAL_DIGITS: 'false' });
  expect(['12', '12,', '12,5'].map((text) => amountFault(text))).toEqual(faults);
  setOperatorValues({});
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
