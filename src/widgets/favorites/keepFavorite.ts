import { reasonOf } from '../../backend/reasonOf';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { showErrorToast } from '../toasts/showErrorToast';
import { showSuccessToast } from '../toasts/showSuccessToast';
import { whileWaiting } from '../wait/showPleaseWait';
import type { FavoriteItem } from './FavoriteItem';
import { FavoritesRepository } from './FavoritesRepository';

/** Saves a favourite and says what became of it. Answers whether it was saved. */
export async function keepFavorite(item: FavoriteItem): Promise<boolean> {
  try {
    await whileWaiting(() => container.get(FavoritesRepository).addFavorite(item));
    showSuccessToast(translate('FAVORITE.SAVED'));
    return true;
  } catch (error) {
    debugLog('A favourite could not be saved', error);
    showErrorToast(reasonOf(error, 'FO', 'FAVORITE.FAILED'));
    return false;
  }
}
