import { parsePhoneNumberFromString } from 'libphonenumber-js/mobile';
import { describe, expect, test } from 'vitest';
import { cleanNumber, isMobile, namesCountry, nationalNumber } from './phoneNumber';

const COUNTRIES = [
  ['BW', '267', '71234567'],
  ['GH', '233', '233123456'],
  ['KE', '254', '712345678'],
  ['MW', '265', '991234567'],
  ['NG', '234', '8031234567'],
  ['TZ', '255', '621234567'],
  ['UG', '256', '712345678'],
  ['ZM', '260', '955123456'],
  ['ZW', '263', '712345678'],
  ['ML', '223', '65012345'],
  ['NA', '264', '811234567'],
  ['ZA', '27', '821234567'],
] as const;

describe.each(COUNTRIES)('a number of %s', (country, code, national) => {
  const grouped = national.replace(/(..)(?=.)/g, '$1 ');
  test.each([
    national,
    `0${national}`,
    `${code}${national}`,
    `+${code}${national}`,
    `00${code} ${grouped}`,
    `+${code} (0) ${grouped}`,
    `(+${code}) ${grouped.replaceAll(' ', '.')}`,
    `\u2066+${code} ${grouped.replaceAll(' ', '\u2011')}\u2069`,
    `tel:+${code}-${grouped.replaceAll(' ', '-')}`,
  ])('written as "%s"', (written) => {
    expect(nationalNumber(written, code)).toBe(national);
  });

  test('fits the table whenever the world’s numbering plan knows it', () => {
    const refused: string[] = [];
    let known = 0;
    for (let index = 0; index < 3000; index++) {
      // Spread over all numbers of that length, and the same at each run.
      const digits = String(Math.floor(((index * 0.618033988749895) % 1) * 10 ** national.length));
      const number = parsePhoneNumberFromString(`+${code}${digits}`);
      if (number?.country !== country || !number.isValid()) continue;
      // South Africa's plan still has short ones of old machines.
      if (number.nationalNumber.length < national.length) continue;
      known++;
      if (!isMobile(number.nationalNumber, code)) refused.push(digits);
    }
    expect(refused).toEqual([]);
    expect(known).toBeGreaterThan(100);
  });
});

test.each([
  ['', '267', ''],
  ['26771234', '267', '26771234'],
  ['+267 3 999 999', '267', '3999999'],
  ['267 391 2345', '267', '3912345'],
  ['267 3912', '267', '2673912'],
  ['+233201234567', '267', '+233201234567'],
  ['+233 12 34 56', '233', '123456'],
  ['BOX-1234', '267', 'BOX1234'],
  // Not in the table: only a "+" tells that the first digits are the country's code.
  ['+225 07 01 02 03 04', '225', '0701020304'],
  ['2250102030', '225', '2250102030'],
])('"%s", dialled to +%s, is held as "%s"', (written, code, national) => {
  expect(nationalNumber(written, code)).toBe(national);
});

test.each([
  ['00 233 20 123', '233', true],
  ['+233', '267', false],
  ['233201234567', '233', true],
  ['233123456', '233', false],
  ['0267 71234567', '267', true],
])('"%s" names the country +%s: %s', (written, code, names) => {
  expect(namesCountry(written, code)).toBe(names);
});

test('what is no digit stays only where it says something', () => {
  expect(['00267 71-234_567', '0712 345 678', 'Ama 2', '7+1'].map(cleanNumber)).toEqual([
    '+26771234567',
    '0712345678',
    'Ama2',
    '7+1',
  ]);
});
