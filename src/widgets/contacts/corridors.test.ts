/*
 * Checks how corridors set by the operator are merged with the built-in home country, named, and
 * matched to numbers. Each test sets the CORRIDORS value as JSON text, so parsing is covered too.
 */
import { expect, test } from 'vitest';
import { container } from '../../core/Container';
import { SettingsStore } from '../../core/SettingsStore';
import { setOperatorValues } from '../../testing/operatorValues';
import { corridorForNumber, corridorList, corridorName, homeCorridor } from './corridors';

test('countries that the operator adds have names, and home stands there once', () => {
  container.bind(SettingsStore, () => ({ currentLanguage: 'fr' }) as SettingsStore);
  // Home comes again with a plus and must not be listed twice; Atlantis has no known name and
  // shows its own.
  const corridors = [
    { initial: '+267', country: 'BW', currencies: ['BWP'] },
    { initial: '+27', country: 'ZA', currencies: ['ZAR'] },
    { initial: '+999', country: 'Atlantis', currencies: [] },
  ];
  setOperatorValues({ CORRIDORS: JSON.stringify(corridors) });
  expect(corridorList().map(corridorName)).toEqual(['Botswana', 'Afrique du Sud', 'atlantis']);
});

test('a row without a calling code takes neither a number at home nor the other countries away', () => {
  const ghana = { initial: '233', country: 'gh', currencies: ['GHS'] };
  setOperatorValues({ CORRIDORS: JSON.stringify([{ ...ghana, initial: '', country: 'cd' }, ghana]) });
  // An empty code would be a prefix of any number, so its row must be gone before matching.
  expect(corridorForNumber('71000003', corridorList())).toBe(homeCorridor);
  expect(corridorList().map(({ country }) => country)).toEqual(['bw', 'gh']);
});
