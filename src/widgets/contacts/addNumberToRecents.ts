/*
 * Stores a paid number among the favourites under the best name at hand. The number is first
 * brought into the form that favourites hold, then looked up there, and the address book is asked
 * last, as it is the slowest source.
 */
import type { CountryEntry } from '../../backend/config/parseCorridors';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { StoreData } from '../../core/StoreData';
import { FavoritesRepository } from '../favorites/FavoritesRepository';
import type { ContactData } from './ContactData';
import { contactNameForNumber } from './contactNameForNumber';
import { homeCorridor } from './corridors';
import { keptNumber } from './keptNumber';

/** Keeps whom the customer pays, so that the next time takes one tap. Never fails: no payment depends on it. */
export async function addNumberToRecents(
  favoritesKey: string,
  { msisdn, name }: Pick<ContactData, 'msisdn' | 'name'>,
  corridor: CountryEntry = homeCorridor,
): Promise<void> {
  // The own number is compared just for home: the same digits in another country are somebody
  // else's.
  const isHome = corridor.initial === homeCorridor.initial;
  if (isHome && msisdn === container.get(StoreData).ownNumber) return;
  const { value, extra } = keptNumber(msisdn, corridor);
  const favorites = container.get(FavoritesRepository);
  try {
    // Compares the kept form: 201234567 in Ghana is sought as +233201234567.
    const known = favorites.readLocalFavorites(favoritesKey).find((item) => item.value === value);
    await favorites.addFavorite({
      key: favoritesKey,
      value,
      // The customer may have renamed it.
      name: known?.name || name || (await contactNameForNumber(value)),
      extra,
    });
  } catch (error) {
    debugLog('A beneficiary was not kept for the next time', error);
  }
}
