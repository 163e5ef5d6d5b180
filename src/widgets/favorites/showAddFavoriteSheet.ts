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
  /** For a value that nobody can read: only the name is asked. */
  hidesValue?: boolean;
}

/** Keeps something under a name of the customer's choice. Answers whether it was kept. */
export async function showAddFavoriteSheet(wanted: NewFavorite): Promise<boolean> {
  const { key, hidesValue, ...proposal } = wanted;
  const take = hidesValue ? undefined : await container.get(FavoriteForms).load();
  return askForFavorite({
    title: translate('ADD_FAVORIES'),
    ...proposal,
    valueIs: hidesValue ? 'hidden' : undefined,
    async save({ name, value }) {
      const taken = take ? await take(key, value) : { value };
      return typeof taken === 'string' ? taken : keepFavorite({ key, name, ...taken });
    },
  });
}
