import { signal } from '@preact/signals';
import { expect, test, vi } from 'vitest';
import { currentLocaleTag } from '../../widgets/format/currentLocaleTag';
import { AmountEntry, type AmountRules } from './AmountEntry';

vi.mock('../../widgets/format/currentLocaleTag', () => ({ currentLocaleTag: vi.fn(() => 'fr_BW') }));
vi.mock('../../widgets/format/formatMoney', () => ({ formatMoney: String }));
vi.mock('../../core/translations/translate', () => ({
  translate: (key: string, { params = {} } = {}) =>
    [key.split('.').pop(), ...Object.values(params)].join(' '),
}));

const limits = { minAmount: 10, maxAmount: 500 };
const BETWEEN = 'PLEASE_CHOOSE_BETWEEN 10 500';

test.each<[string, AmountRules, string, number | undefined, string | undefined]>([
  ['nothing', {}, '', undefined, undefined],
  ['nothing but zeros', {}, '0,00', undefined, undefined],
  ['any amount', {}, '1 250,5', 1250.5, undefined],
  ['a third decimal', {}, '12,505', undefined, 'TOO_MANY_DECIMALS'],
  ['decimals of a whole amount', { isWhole: true }, '12,5', undefined, 'DECIMALS'],
  ['as many signs as fit', { maxLength: 7 }, '1 250,75', 1250.75, undefined],
  ['one more', { maxLength: 7 }, '12 250,75', undefined, 'AMOUNT_TOO_LONG'],
  ['the least', { limits }, '10', 10, undefined],
  ['the most', { limits }, '500', 500, undefined],
  ['too much', { limits }, '500,01', undefined, BETWEEN],
  ['the most with what is sent on top', { limits, added: 0.1 }, '499,9', 499.9, undefined],
  [
    'too much with what is sent on top',
    { limits, added: 5 },
    '496',
    undefined,
    'AMOUNT_WITH_FEES_TOO_HIGH 500',
  ],
  ['all that the account holds', { balance: 80 }, '80', 80, undefined],
  ['more than that', { limits, balance: 80 }, '81', undefined, 'SUB_ACCOUNT_LOW_BALANCE'],
])('%s', (_case, rules, text, amount, error) => {
  const entry = new AmountEntry(() => rules);
  entry.text.value = text;
  expect([entry.isReady.value, entry.error.value]).toEqual([amount !== undefined, error]);
  expect(entry.take()).toBe(amount);
});

test('who has typed too little hears it at "continue", and the next receiver starts from nothing', () => {
  const minAmount = signal(10);
  const entry = new AmountEntry(() => ({ limits: { ...limits, minAmount: minAmount.value } }));
  entry.fill(5);
  expect([entry.isReady.value, entry.error.value]).toEqual([true, undefined]);
  expect([entry.take(), entry.error.value, entry.isReady.value]).toEqual([undefined, BETWEEN, false]);
  entry.text.value = '50';
  expect(entry.error.value).toBeUndefined();

  entry.fill(5);
  entry.clear();
  entry.fill(5);
  expect(entry.error.value).toBeUndefined();
  minAmount.value = 2;
  expect(entry.take()).toBe(5);
  // From a link. Written as 1e-7 it would be read as 17.
  entry.fill(0.0000001);
  expect(entry.take()).toBeUndefined();
});

test('in English, the commas between the digits take no room', () => {
  vi.mocked(currentLocaleTag).mockReturnValue('en_BW');
  const entry = new AmountEntry(() => ({ maxLength: 7 }));
  const tried = ['1,250.50', '1,234,567', '12,250.50'].map((text) => {
    entry.text.value = text;
    return entry.take() ?? entry.error.value;
  });
  expect(tried).toEqual([1250.5, 1234567, 'AMOUNT_TOO_LONG']);
});
