import { expect, test } from 'vitest';
import { container } from '../../core/Container';
import { SettingsStore } from '../../core/SettingsStore';
import { setOperatorValues } from '../../testing/operatorValues';
import { corridorList, corridorName } from './corridors';

test('countries that the operator adds have names, and home stands there once', () => {
  container.bind(SettingsStore, () => ({ currentLanguage: 'fr' }) as SettingsStore);
  const corridors = [
    { initial: '+267', country: 'BW', currencies: ['BWP'] },
    { initial: '+27', country: 'ZA', currencies: ['ZAR'] },
    { initial: '+999', country: 'Atlantis', currencies: [] },
  ];
  setOperatorValues({ CORRIDORS: JSON.stringify(corridors) });
  expect(corridorList().map(corridorName)).toEqual(['Botswana', 'Afrique du Sud', 'atlantis']);
});
