import { expect, it, vi } from 'vitest';
import { needRemoteConfig } from '../../backend/needRemoteConfig';
import { MiniServices } from '../../catalogue/MiniServices';
import { AppConfig } from '../../core/AppConfig';
import { fakeBackend } from '../../testing/fakeBackend';
import { signedInStore } from '../../testing/signedInStore';
import { FavoritesRepository } from '../../widgets/favorites/FavoritesRepository';
import { FavoritesStore } from './FavoritesStore';

vi.mock('../../backend/needRemoteConfig');

const SHOPS = 'FAVS.SERVICE.MERCHANTS';
const HOME = 'HOME.FAV_SERVICES';

const offering = (value: string) => ({ key: 'FAVORITES_KEYS_LIST', value, status: '' });

async function openStore(kindOfForm?: string) {
  const { api, calls } = fakeBackend({ '/favorites': [{ key: HOME, value: 'GUIDE', name: 'Old name' }] });
  const platform = new MiniServices(new AppConfig({ baseUrl: '', apiUrl: '' }));
  platform.list.value = [{ code: 'GUIDE', name: 'Guide des villes', weight: 1 }];
  const repository = new FavoritesRepository(api, await signedInStore());
  const store = new FavoritesStore(repository, platform, kindOfForm);
  return { store, askedFor: () => calls.map(({ query }) => query?.code) };
}

it('shows the operator’s first kind as soon as it is known, and each service under its own name', async () => {
  vi.mocked(needRemoteConfig).mockRejectedValueOnce(new Error('offline'));
  vi.mocked(needRemoteConfig).mockResolvedValueOnce(offering(` ${HOME}; ;${SHOPS}`));
  const { store } = await openStore();
  await store.kinds.load();
  expect([store.kind, store.choices]).toEqual([undefined, []]);
  await store.kinds.tryAgain();
  expect(store.choices.map(({ value }) => value)).toEqual([HOME, SHOPS]);
  await vi.waitFor(() => expect(store.list.value?.value).toHaveLength(1));
  expect(store.list.value?.value?.map((favorite) => store.named(favorite).name)).toEqual([
    'Guide des villes',
  ]);
});

it.each([
  [SHOPS, SHOPS, true],
  [SHOPS, HOME, false],
  [HOME, HOME, false],
  ['A.FORM’S_OWN', undefined, true],
])('a form that uses %s takes what is kept under %s: %s', async (kindOfForm, chosen, isTaken) => {
  vi.mocked(needRemoteConfig).mockResolvedValueOnce(offering(HOME));
  const { store, askedFor } = await openStore(kindOfForm);
  await store.kinds.load();
  if (chosen) store.choose(chosen);
  expect(store.areForForm).toBe(isTaken);
  expect(store.choices.map(({ value }) => value)).toEqual([...new Set([HOME, chosen ?? kindOfForm])]);
  expect(askedFor()[0]).toBe(kindOfForm);
});
