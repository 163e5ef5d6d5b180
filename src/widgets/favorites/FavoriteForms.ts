import type { FavoriteItem } from './FavoriteItem';

/** What is to be kept of something that was typed; or the text that says why it won't do. */
export type TakenFavorite = Pick<FavoriteItem, 'value' | 'extra'> | string;

/**
 * The forms that the lists of favourites belong to. What is added to a list by hand goes through its form, as if it had
 * been typed there. `app/` knows them all.
 */
export class FavoriteForms {
  constructor(readonly take: (key: string, typed: string) => Promise<TakenFavorite>) {}
}
