import { expect, test } from 'vitest';
import { recordText } from './recordText';

test('a record is written on one line, with its lists and maps, and "null" for what it lacks', () => {
  const home = {
    initial: '267',
    countryName: 'Botswana',
    country: 'bw',
    key: 'K',
    currencies: ['BWP', 'USD'],
  };
  expect(recordText('CountryEntry', home)).toBe(
    '{initial: 267, countryName: Botswana, country: bw, key: K, currency: [BWP, USD],}',
  );
  expect(recordText('FavoriteItem', { name: '$&', value: '7', extra: { country: 'bw', data: null } })).toBe(
    '{name: $&, value: 7, extra: {country: bw, data: null}}',
  );
  expect(recordText('KbItem', { value: 5 })).toBe(
    'KbItem{value: 5, label: null, icon: null, handler: null }',
  );
});
