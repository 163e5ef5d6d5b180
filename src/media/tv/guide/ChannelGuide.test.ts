import { expect, test } from 'vitest';
import { readGuide } from './ChannelGuide';
import { filterOptions, filterProgrammes } from './ProgrammeFilter';
import { readTvProgramme } from './TvProgramme';

/** "b12*" runs from hour 1 to hour 2, and now. */
const programmes = (texts: string) =>
  texts.split(' ').map((text) => {
    const [title, start, end, now] = text;
    const row = { title, start: `2026-03-12T0${start}:00:00`, end: `2026-03-12T0${end}:00:00` };
    return readTvProgramme({ ...row, inProgress: now === '*', language: title, category: end })!;
  });

test.each([
  ['what has been is left out', 'a01 b12* c23 d34', 'b', 'cd'],
  ['the last one of the day', 'a01 b12*', 'b', ''],
  ['two at the same time', 'b12* x12 c23 d23', 'b', 'cd'],
  ['one of the others is in progress', 'x12 b12* c23', 'b', 'c'],
])('%s', (_case, texts, current, upcoming) => {
  const [guide] = readGuide(programmes(texts));
  expect([guide!.current.title, guide!.upcoming.map(({ title }) => title).join('')]).toEqual([
    current,
    upcoming,
  ]);
});

test('a channel may tell nothing, but not that nothing is on', () => {
  expect(readGuide([])).toEqual([]);
  expect(() => readGuide(programmes('a01 b12'))).toThrow();
});

test.each([
  [{ language: [], category: [] }, 'abc'],
  [{ language: ['a'], category: ['3'] }, 'ac'],
  [{ language: ['b', 'c'], category: [] }, 'bc'],
])('the filter %j leaves %s', (filter, left) => {
  const all = programmes('a01 b12 c23');
  expect(filterOptions(all)).toEqual({ language: ['a', 'b', 'c'], category: ['1', '2', '3'] });
  expect(
    filterProgrammes(all, filter)
      .map(({ title }) => title)
      .join(''),
  ).toBe(left);
});
