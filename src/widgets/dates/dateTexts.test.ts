import { expect, test, vi } from 'vitest';
import { setTexts } from '../../core/translations/translate';
import {
  formatDateText,
  formatDateTimeLong,
  formatDayMonthYear,
  formatEpochDayMonthYear,
  formatEpochIsoDate,
  formatIsoDate,
} from './dateTexts';

vi.hoisted(() => {
  process.env.TZ = 'Africa/Gaborone';
});
setTexts({ AT: 'à' });

const evening = new Date(2024, 2, 5, 21, 7);

test('a date has one form for the back end, one for fields and one for receipts', () => {
  expect(formatIsoDate(evening)).toBe('2024-03-05');
  expect(formatDayMonthYear(evening)).toBe('05-03-2024');
  expect(formatDateTimeLong(evening)).toBe('05 03 2024 à\u00a021:07');
  expect(formatDateTimeLong(evening, { withTime: false, separator: '-' })).toBe('05-03-2024');
});

test('milliseconds are shown as the local day', () => {
  const lateInUtc = Date.UTC(2024, 2, 5, 23);
  expect(formatEpochIsoDate(lateInUtc)).toBe('2024-03-06');
  expect(formatEpochDayMonthYear(0)).toBe('01-01-1970');
  expect(() => formatEpochIsoDate(8_640_000_000_000_001)).toThrow('millisecondsSinceEpoch');
});

test('names of days and months come in the language of the locale', () => {
  const pattern = "EEEE d MMMM yyyy 'à' HH:mm";
  expect(formatDateText('2024-08-05 09:30', pattern, { locale: 'fr_BW' })).toBe('lundi 5 août 2024 à 09:30');
  expect(formatDateText('2024-08-01', 'EEEE d MMMM', { locale: 'fr_BW' })).toBe('jeudi 1er août');
  expect(formatDateText('2024-08-05', 'EEEE, dd/MM/yyyy', { locale: 'en' })).toBe('Monday, 05/08/2024');
});

test.each([
  ['2024-03-12', '12-03-2024 00:00'],
  ['2024-03-12T14:05:06.123456', '12-03-2024 14:05'],
  ['2024-03-12T23:05:00Z', '13-03-2024 01:05'],
  ['2024-03-12T14:05:00+0200', '12-03-2024 14:05'],
])('%s is read as %s', (text, shown) => {
  expect(formatDateText(text, 'dd-MM-yyyy HH:mm')).toBe(shown);
});

test.each(['', '2024', '2024-02-30', '2024-13-01', 'demain'])('"%s" is no date', (text) => {
  expect(() => formatDateText(text, 'yyyy')).toThrow('No date');
});
