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
export function showAddFavoriteSheet({ key, hidesValue, ...proposal }: NewFavorite): Promise<boolean> {
  return askForFavorite({
    title: translate('ADD_FAVORIES'),
    ...proposal,
    valueIs: hidesValue ? 'hidden' : undefined,
    async save({ name, value }) {
      const taken = hidesValue ? { value } : await container.get(FavoriteForms).take(key, value);
      return typeof taken === 'string' ? taken : keepFavorite({ key, name, ...taken });
    },
  });
}
