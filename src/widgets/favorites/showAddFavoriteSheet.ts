import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { askForFavorite } from './askForFavorite';
import { FavoriteForms } from './FavoriteForms';
import type { FavoriteItem } from './FavoriteItem';
import { findFavorite } from './findFavorite';
import { keepFavorite } from './keepFavorite';

interface NewFavorite {
  key: FavoriteItem['key'];
  value?: string;
  name?: string;
  /** For one that needs no check, since it has just been paid, or can't be read: only the name is asked. */
  valueIs?: 'fixed' | 'hidden';
}

/** Keeps something under a name of the customer's choice. Answers whether it was kept. */
export async function showAddFavoriteSheet(wanted: NewFavorite): Promise<boolean> {
  const { key, ...proposal } = wanted;
  const take = wanted.valueIs ? undefined : await container.get(FavoriteForms).load();
  const nameOf = (value = '') => findFavorite({ key, value })?.name;
  return askForFavorite({
    title: translate('ADD_FAVORIES'),
    name: nameOf(wanted.value),
    ...proposal,
    async save({ name, value }) {
      if (!take) return keepFavorite({ key, name, value });
      const taken = await take(key, value);
      if (typeof taken === 'string') return taken;
      const known = nameOf(taken.value);
      if (known && known !== name) return translate('FAVORITE.KNOWN_AS', { params: { NAME: known } });
      return keepFavorite({ key, name, ...taken });
    },
  });
}
