import { translate } from '../../core/translations/translate';
import { askToConfirm } from '../dialogs/askToConfirm';
import { changeFavorites } from './changeFavorites';
import type { FavoriteItem } from './FavoriteItem';
import type { FavoriteList } from './FavoriteList';
import { favoriteText } from './favoriteText';

/** Asks first. Answers whether the favourite has gone. */
export async function removeFavorite(
  list: FavoriteList,
  favorite: FavoriteItem,
  question = 'SETTINGS.FAVORITES.DELETION_CONFIRM',
): Promise<boolean> {
  const code = favoriteText(favorite.value);
  const params = { NAME: favorite.name || code, CODE: code };
  const isSure = await askToConfirm(translate(question, { params }), {
    okLabel: translate('FAVORITE.DELETE'),
    cancelLabel: translate('CANCEL'),
  });
  return isSure && changeFavorites(() => list.remove(favorite), { failed: 'FAVORITE.DELETE_FAILED' });
}
