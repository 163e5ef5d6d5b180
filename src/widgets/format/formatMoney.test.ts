import { beforeEach, describe, expect, test, vi } from 'vitest';
import { container } from '../../core/Container';
import { LiveStateMap } from '../../core/LiveStateMap';
import { AmountFormatter } from './AmountFormatter';
import { buildAmountSuggestionChips, suggestedAmounts } from './amountSuggestions';
import { currencySide, formatMoney } from './formatMoney';
import { shortCurrencyFormat } from './shortCurrencyFormat';

const settings = vi.hoisted(() => new Map<string, unknown>());
vi.mock('../../backend/configValue', () => ({
  configValue: (key: string, _kind: string, defaultValue?: unknown) => settings.get(key) ?? defaultValue,
}));

let liveState: LiveStateMap;
let locale: string;

beforeEach(() => {
  settings.clear();
  liveState = new LiveStateMap();
  locale = 'fr_BW';
  container.bind(AmountFormatter, () => new AmountFormatter({ liveState }, () => locale));
});

/** Blanks of any width as plain ones, to be readable here. */
const plain = (text: string) => text.replace(/\s/g, ' ');

describe('an amount', () => {
  test.each([
    [0, '0 P', 'P0'],
    [1500, '1 500 P', 'P1,500'],
    [1234567.89, '1 234 567,89 P', 'P1,234,567.89'],
    [12.5, '12,50 P', 'P12.50'],
    [0.05, '0,05 P', 'P0.05'],
    [-250.75, '-250,75 P', '-P250.75'],
    [12.345678, '12,35 P', 'P12.35'],
    [0.1 + 0.2, '0,30 P', 'P0.30'],
    [4.35 * 100, '435 P', 'P435'],
    [-0.0001, '0 P', 'P0'],
    [9007199254740991, '9 007 199 254 740 991 P', 'P9,007,199,254,740,991'],
    [1e21, '1 000 000 000 000 000 000 000 P', 'P1,000,000,000,000,000,000,000'],
  ])('%d reads "%s" in French and "%s" in English', (value, french, english) => {
    expect(plain(formatMoney(value))).toBe(french);
    expect(formatMoney(value, { locale: 'en_BW' })).toBe(english);
  });

  test.each([
    [1.005, '1,01 P', 'P1.01'],
    [8.2, '8,20 P', 'P8.20'],
    [19.99, '19,99 P', 'P19.99'],
    [999.995, '1 000 P', 'P1,000.00'],
    [100, '100 P', 'P100.00'],
  ])('%d with two decimals reads "%s" and "%s"', (value, french, english) => {
    expect(plain(formatMoney(value, { decimalDigits: 2 }))).toBe(french);
    expect(formatMoney(value, { decimalDigits: 2, locale: 'en' })).toBe(english);
  });

  test('never breaks over two lines', () => {
    expect(formatMoney(1500)).not.toContain(' ');
  });

  test('that is no number is not shown at all', () => {
    expect(() => formatMoney(Number.NaN)).toThrow('No amount');
  });
});

test.each([
  ['XOF', '1 500 CFA'],
  ['GHS', '1 500 GHS'],
])('%s is written as in "%s"', (currency, text) => {
  expect(plain(formatMoney(1500, { currency }))).toBe(text);
});

test('the operator can have the code written, and thebe never go unseen', () => {
  settings.set('USE_CURRENCY_LONG_FORMAT', true).set('ALLOW_DECIMAL_DIGITS', false);
  expect(plain(formatMoney(1250.5))).toBe('1 250,50 BWP');
  locale = 'en_BW';
  expect(formatMoney(1250.5, { decimalDigits: 2 })).toBe('BWP1,250.50');
  expect(currencySide()).toEqual({ prefix: 'BWP' });
});

test('amounts keep their form while the app runs; the label beside a field follows the setting', () => {
  expect(formatMoney(5)).toMatch(/P$/);
  settings.set('USE_CURRENCY_LONG_FORMAT', true);
  expect(formatMoney(5), 'the setting has arrived').toMatch(/BWP$/);
  settings.set('USE_CURRENCY_LONG_FORMAT', false);
  expect(formatMoney(5)).toMatch(/BWP$/);
  expect(currencySide()).toEqual({ suffix: 'P' });
  liveState.clear();
  expect(plain(formatMoney(5))).toBe('5 P');
});

test("a short currency format uses the currency's own decimals unless told otherwise", () => {
  expect(shortCurrencyFormat('en_BW', 'BWP')(1500)).toBe('P1,500.00');
  expect(shortCurrencyFormat('en_BW', 'XOF')(1500)).toBe('CFA1,500');
  expect(shortCurrencyFormat('en-BW', 'BWP', 1)(1500)).toBe('P1,500.0');
});

test('suggested amounts come from their setting, unless one of them is no whole number', () => {
  settings.set('AMOUNTS', [50, 100]).set('BROKEN', [50, null]);
  expect(
    buildAmountSuggestionChips(suggestedAmounts('AMOUNTS')).map(({ label, ...rest }) => [plain(label), rest]),
  ).toEqual([
    ['50 P', { value: 50, key: 'card-1' }],
    ['100 P', { value: 100, key: 'card-2' }],
  ]);
  expect(suggestedAmounts('BROKEN', [5])).toEqual([5]);
});
