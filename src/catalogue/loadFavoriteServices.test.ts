/*
 * Plays through a favourite that isn't there at first: the back end names TOWN_GUIDE, but
 * findServices can return it only after MiniServices has loaded. One id without a service makes
 * loadFavoriteServices wait for that load and then search again.
 */
import { expect, test } from 'vitest';
import { container } from '../core/Container';
import { fakeBackend } from '../testing/fakeBackend';
import { signedInStore } from '../testing/signedInStore';
import { FavoritesRepository } from '../widgets/favorites/FavoritesRepository';
import { loadFavoriteServices } from './loadFavoriteServices';
import { MiniServices } from './MiniServices';
import { servicesOf } from './services/builtInServices';

test('a published service that the customer has chosen keeps its place, though it comes later than the page', async () => {
  const own = servicesOf('ZMY.SERVICES.CASHIN');
  const ids = ['TOWN_GUIDE', 'ZMY.SERVICES.CASHIN'];
  const { api } = fakeBackend({
    '/favorites': ids.map((value) => ({ key: 'HOME.FAV_SERVICES', name: value, value })),
  });
  const storeData = await signedInStore();
  // The type is written out because the callback uses the constant within its own initializer,
  // where TypeScript can't infer it.
  const published: MiniServices = new MiniServices({ text: () => 'app' } as never, async () => {
    published.list.value = [{ code: 'TOWN_GUIDE', name: 'Guide', tag: 'HOME_FAV_SERVICES', weight: 1 }];
  });
  container
    .bind(MiniServices, () => published)
    .bind(FavoritesRepository, () => new FavoritesRepository(api, storeData));
  const findServices = () => [...own, ...published.ofMenu('HOME_FAV_SERVICES')];
  const found = await loadFavoriteServices('HOME.FAV_SERVICES', { findServices, defaults: [] });
  // TOWN_GUIDE comes first as in the favourites, though findServices lists it last.
  expect(found.map(({ id }) => id)).toEqual(ids);
});
