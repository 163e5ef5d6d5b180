import { expect, test } from 'vitest';
import { greetedName } from './greetedName';
import { readProfit } from './promotions/Profit';
import { readAd } from './promotions/readAd';

test.each([
  ['Naledi', 'Kgosi', 'Naledi'],
  ['KAGISO', 'MOLEFE', 'Kagiso'],
  ['Thabo', 'Moeti', 'Thabo'],
  ['lesa', 'TAU phiri', 'Lesa Tau'],
  ['Mpho', '', 'Mpho'],
  ['McKay', '', 'McKay'],
  ['', 'Kgosi', ''],
])('"%s" "%s" is greeted as "%s"', (firstName, lastName, name) => {
  expect(greetedName(firstName, lastName)).toBe(name);
});

test('only pictures are shown as advertisements, and only short cuts that lead somewhere', () => {
  const ads = [{ media: 'a.jpg' }, { type: 'Video', media: 'b.mp4' }, { type: 'image' }, {}];
  expect(ads.map(readAd).map((ad) => ad?.media)).toEqual(['a.jpg', undefined, undefined, undefined]);
  // Home shows those of the last visit: what one of them sells has to be read again.
  expect(readAd(ads[0]!)?.place).toMatchObject({ tag: 'HOME_SLIDES' });
  const profits = [{ key: 'ALL.SPONSORING', label: 'x' }, { key: 'GONE' }, {}];
  expect(profits.map(readProfit).map((profit) => profit?.service.id)).toEqual([
    'ALL.SPONSORING',
    undefined,
    undefined,
  ]);
});
