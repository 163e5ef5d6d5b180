import { addYears, startOfMonth } from 'date-fns';
import { expect, test } from 'vitest';
import { DatePickerStore } from './DatePickerStore';
import { formatDayMonthYear } from './dateTexts';

const range = { first: new Date(1924, 0, 1), last: new Date(2006, 2, 14, 15, 30) };

function typed(text: string): DatePickerStore {
  const store = new DatePickerStore(range);
  store.text.value = text;
  store.followText();
  return store;
}

test.each([
  ['14-03-2006', null],
  ['01-01-1924', null],
  ['15-03-2006', 'DATEPICKER_ERROR.INVALID_TEXT'],
  ['31-12-1923', 'DATEPICKER_ERROR.INVALID_TEXT'],
  ['31-02-1994', 'DATEPICKER_ERROR.INVALID_FORMAT'],
])('%s typed as a whole: %s', (text, error) => {
  const store = typed(text);
  expect(store.error).toBe(error);
  expect(store.date && formatDayMonthYear(store.date)).toBe(error ? undefined : text);
});

test('a date that is still being typed is neither wrong nor ready', () => {
  const store = typed('17-05-19');
  expect([store.error, store.date]).toEqual([null, undefined]);
});

test('it opens at today’s month or the last possible one, and follows what is typed or tapped', () => {
  const store = new DatePickerStore(range);
  expect(store.month.value).toEqual(new Date(2006, 2, 1));
  const expiry = new DatePickerStore({ ...range, last: addYears(new Date(), 10) });
  expect(expiry.month.value).toEqual(startOfMonth(new Date()));
  expect([store.isOpen(2006, 2), store.isOpen(2006, 3), store.isOpen(1923, 11)]).toEqual([
    true,
    false,
    false,
  ]);

  store.showYear(1994);
  store.showMonth(new Date(1994, 4, 1));
  store.choose(new Date(1994, 4, 17));
  expect(store.text.value).toBe('17-05-1994');
  expect(typed('02-08-1950').month.value).toEqual(new Date(1950, 7, 1));
  expect(store.step(new Date(1994, 4, 31), 1)).toEqual(new Date(1994, 5, 1));
  expect(store.month.value).toEqual(new Date(1994, 5, 1));
  expect(store.step(new Date(2006, 2, 14), 7)).toEqual(new Date(2006, 2, 14));
});
