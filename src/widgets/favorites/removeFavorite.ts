import { translate } from '../../core/translations/translate';
import { askToConfirm } from '../dialogs/askToConfirm';
import { changeFavorites } from './changeFavorites';
import type { FavoriteItem } from './FavoriteItem';
import type { FavoriteList } from './FavoriteList';
import { favoriteText } from './favoriteText';

/** Asks first. Answers whether the favourite has gone. */
export async function removeFavorite(list: FavoriteList, favorite: FavoriteItem): Promise<boolean> {
  const params = { NAME: favorite.name || favoriteText(favorite.value) };
  const isSure = await askToConfirm(translate('FAVORITE.CONFIRM_DELETION', { params }), {
    okLabel: translate('FAVORITE.DELETE'),
    cancelLabel: translate('CANCEL'),
  });
  return isSure && changeFavorites(() => list.remove(favorite), { failed: 'FAVORITE.DELETE_FAILED' });
}
