import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import type { TakenFavorite } from '../../../widgets/favorites/FavoriteForms';
import { ResidentialStore } from './ResidentialStore';

/** A line at home for the favourites, if the page would look it up. */
export async function takeHomeLine(typed: string): Promise<TakenFavorite> {
  const store = new ResidentialStore(container);
  store.change(typed);
  if (store.canSearch.peek() && !store.mistake) return { value: store.entered };
  return store.mistake ?? translate('FAVORITE.NOT_TAKEN');
}
