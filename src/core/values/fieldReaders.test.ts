import { expect, it, test } from 'vitest';
import { dateOf } from './dateOf';
import { type Fields, fieldsOf, isTrue, numberOf, partsOf, readRows, textOf, textsOf } from './fieldReaders';

test.each([
  // value, as a text, as a number, as a yes
  ['Naledi', 'Naledi', undefined, false],
  ['Thabo \u202eMoeti', 'Thabo Moeti', undefined, false],
  [' 12.50 ', ' 12.50 ', 12.5, false],
  [0, '0', 0, false],
  ['', undefined, undefined, false],
  ['  ', undefined, undefined, false],
  ['null', undefined, undefined, false],
  [null, undefined, undefined, false],
  [undefined, undefined, undefined, false],
  [{ a: 1 }, undefined, undefined, false],
  [true, undefined, undefined, true],
  [' TRUE', ' TRUE', undefined, true],
  [1, '1', 1, false],
  [Number.NaN, undefined, undefined, false],
])('a field that holds %j', (value, text, number, yes) => {
  expect([textOf(value), numberOf(value), isTrue(value)]).toEqual([text, number, yes]);
});

test.each([
  ['2026-03-12T14:05:00', new Date(2026, 2, 12, 14, 5)],
  ['2026-03-12', new Date(2026, 2, 12)],
  ['2026-03-12T14:05:00Z', new Date(Date.UTC(2026, 2, 12, 14, 5))],
  [' 12-03-2026 14:05 ', new Date(2026, 2, 12, 14, 5)],
  ['12/03/2026', new Date(2026, 2, 12)],
  [0, new Date(0)],
  ['30-02-2026 10:00', undefined],
  ['2026-02-30', undefined],
  ['yesterday', undefined],
  ['', undefined],
  [Number.NaN, undefined],
  [null, undefined],
])('%j is the moment %s', (value, date) => {
  expect(dateOf(value)).toEqual(date);
});

it('reads fields and lists of texts from whatever came', () => {
  expect([{ a: 1 }, [1], 'text', null].map(fieldsOf)).toEqual([{ a: 1 }, {}, {}, {}]);
  expect(textsOf(['71000001', 71000002, null, '', {}])).toEqual(['71000001', '71000002']);
  expect(textsOf('71000001')).toEqual([]);
});

it('leaves out the rows that can’t be read, and fails rather than say that there is nothing', () => {
  const nameOf = ({ name }: Fields) => textOf(name);
  expect(readRows([{ name: 'Maun' }, {}, null, { name: 7 }], nameOf)).toEqual(['Maun', '7']);
  expect(readRows([], nameOf)).toEqual([]);
  for (const answer of [{ name: 'Maun' }, null, 'Bonjour', [{}], [null]]) {
    expect(() => readRows(answer, nameOf)).toThrow(TypeError);
  }
  // A ticket is good without its steps.
  expect([[{ name: 'Maun' }, {}], [{}], 'none', null].map((parts) => partsOf(parts, nameOf))).toEqual([
    ['Maun'],
    [],
    [],
    [],
  ]);
});
