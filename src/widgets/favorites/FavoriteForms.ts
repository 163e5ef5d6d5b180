import type { FavoriteItem } from './FavoriteItem';

/** What is to be kept of something that was typed; or the text that says why it won't do. */
export type TakenFavorite = Pick<FavoriteItem, 'value' | 'extra'> | string;

type TakeFavorite = (key: string, typed: string) => Promise<TakenFavorite>;

/**
 * The forms that the lists of favourites belong to. What is added to a list by hand goes through its form, as if it had
 * been typed there. `app/` knows them all.
 */
export class FavoriteForms {
  /** Before anything is typed: what the customer has typed already would be lost with a restart. */
  constructor(readonly load: () => Promise<TakeFavorite>) {}
}
