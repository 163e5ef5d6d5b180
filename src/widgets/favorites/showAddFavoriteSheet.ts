import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { askForFavorite } from './askForFavorite';
import { FavoriteForms } from './FavoriteForms';
import type { FavoriteItem } from './FavoriteItem';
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
  return askForFavorite({
    title: translate('ADD_FAVORIES'),
    ...proposal,
    async save({ name, value }) {
      const taken = take ? await take(key, value) : { value };
      return typeof taken === 'string' ? taken : keepFavorite({ key, name, ...taken });
    },
  });
}
