import { describe, expect, test } from 'vitest';
import { capitalize } from './capitalize';
import { hasLength, isBlankText } from './hasLength';
import { insertMsisdn } from './insertMsisdn';
import { parseKeyValueList } from './parseKeyValueList';
import { runAfterDelay } from './runAfterDelay';
import { searchMatcher } from './searchText';
import { spacedNumber } from './spacedNumber';
import { tryParseNumber } from './tryParseNumber';

describe('parseKeyValueList', () => {
  test.each([
    ['CODE:USER_BLOCKED;MESSAGE:Account blocked', { code: 'USER_BLOCKED', message: 'Account blocked' }],
    [' Code : a ; CODE:b', { code: 'b' }],
    ['a:b:c:d', { a: { b: 'c' } }],
    ['link:x\\:y;message:a\\;b', { link: 'x:y', message: 'a;b' }],
    ['novalue;;', {}],
    ['__proto__:x', JSON.parse('{"__proto__":"x"}')],
    [undefined, {}],
  ])('%s', (text, pairs) => {
    expect(Object.entries(parseKeyValueList(text))).toEqual(Object.entries(pairs));
  });
});

test.each([
  [0, true],
  [false, true],
  [[], true],
  [parseKeyValueList('a:b'), true],
  ['x', true],
  [' Null ', false],
  ['undefined', false],
  [' \t', false],
  [null, false],
])('hasLength of %j is %s', (value, given) => {
  expect(hasLength(value)).toBe(given);
});

test('a text of tabs and line ends is blank', () => {
  expect(['\t\n ', '', null, 'x'].map(isBlankText)).toEqual([true, true, true, false]);
});

test.each([
  [' 42 ', 42],
  ['2.50', 2.5],
  ['2.', 2],
  ['-1e3', -1000],
  ['', undefined],
  ['1,5', undefined],
  ['1 500', undefined],
  ['0x10', undefined],
  ['Infinity', undefined],
  ['1e999', undefined],
])('"%s" spells %s', (text, number) => {
  expect(tryParseNumber(text)).toBe(number);
});

test('the customer’s number takes its places in a text, and is read out in pairs', () => {
  expect(insertMsisdn('?n=MSISDN&x=# MSISDN&msisdn', '71$&')).toBe('?n=71$&&x=71$&&msisdn');
  expect(['71234567', '3912345', '123', 'BOX1234'].map(spacedNumber)).toEqual([
    '71\u00a023\u00a045\u00a067',
    '391\u00a023\u00a045',
    '123',
    'BOX1234',
  ]);
});

test('a word gets a capital, and only one', () => {
  expect(['éRIC', 'x', ''].map(capitalize)).toEqual(['Éric', 'X', '']);
});

test('a delayed call runs later, even after no time, and hands on its result', async () => {
  let ran = false;
  const result = runAfterDelay(() => {
    ran = true;
    return 5;
  }, 0);
  expect(ran).toBe(false);
  expect(await result).toBe(5);
  await expect(runAfterDelay(() => Promise.reject(new Error('late')), 0)).rejects.toThrow('late');
});

test.each([
  ['Jean-Pierre', 'Jean-Pierre Moeti'],
  ['moeti jean', 'Jean-Pierre Moeti'],
  ['jean (pro)', 'Jean (Pro)'],
  ['  JEROME   kgosi ', 'Jé-rôme Kgosi'],
  ['élodie', 'ELODIE'],
  ['elodie', 'Élodie'],
  ['71 00 00 02', '+26771000002'],
  ['+267 71 00 00 02', '71000002'],
  ['+233 24 123 45 67', '+233241234567'],
  ['[', 'Bloc [A]'],
  ['', 'whatever'],
])('a search for "%s" finds "%s"', (search, text) => {
  expect(searchMatcher(search)('', text)).toBe(true);
  expect(searchMatcher(`${search}zz`)('', text)).toBe(false);
});
