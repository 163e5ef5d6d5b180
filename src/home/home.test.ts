import { expect, test } from 'vitest';
import { ApiClient } from '../backend/ApiClient';
import { container } from '../core/Container';
import { AppModule } from '../core/navigation/AppModule';
import { Navigator } from '../core/navigation/Navigator';
import { fakeBackend } from '../testing/fakeBackend';
import { signedInStore } from '../testing/signedInStore';
import { greetedName } from './greetedName';
import { HomeStore } from './HomeStore';
import { readProfits } from './promotions/Profit';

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

test('only short cuts that lead somewhere are shown, and none where there are no others', () => {
  const profits = [{ key: 'ALL.SPONSORING', label: 'x' }, { key: 'GONE' }, {}];
  expect(readProfits(profits).map(({ service }) => service.id)).toEqual(['ALL.SPONSORING']);
  expect(readProfits([{ key: 'GONE' }])).toEqual([]);
  expect(() => readProfits({ message: 'Soon' })).toThrow(TypeError);
});

test('home shows the advertisements of the last visit: what one of them sells can be read again', async () => {
  await signedInStore();
  const { api } = fakeBackend({ '/ads': [{ media: 'a.jpg' }] });
  container.bind(ApiClient, () => api).bind(Navigator, () => new Navigator(new AppModule()));
  const { ads } = new HomeStore(container, 1);
  await ads.load();
  expect(ads.value).toMatchObject([{ media: 'a.jpg', place: { tag: 'HOME_SLIDES' } }]);
});
