import { expect, test, vi } from 'vitest';
import { fakeBackend } from '../../../testing/fakeBackend';
import { signedInStore } from '../../../testing/signedInStore';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import type { PhysicalShop } from '../products/PhysicalShop';
import { FavoriteProducts } from './FavoriteProducts';

vi.mock('../../../widgets/dialogs/showErrorDialog');
vi.mock('../../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));

const no = { responseStatus: 'KO', message: 'Cela ne va pas maintenant.' };

test.each([
  ['kept', false, [], '/market/products/addFavorite'],
  ['let go', true, [{ id: 7 }], '/market/products/deleteFavorite/7'],
])('what the shop refuses is not %s, and its reason is told', async (_, isOn, list, path) => {
  const { api } = fakeBackend({ '/market/products/getFavorite': list, [path]: no });
  const favorites = new FavoriteProducts(api, await signedInStore());
  await favorites.list.load();
  const kettle = { id: 7 } as PhysicalShop;
  await favorites.toggle(kettle);
  expect(showErrorDialog).toHaveBeenLastCalledWith(no.message);
  expect(favorites.has(kettle)).toBe(isOn);
});
