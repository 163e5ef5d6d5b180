import type { CountryEntry } from '../../backend/config/parseCorridors';
import type { FavoriteItem } from '../favorites/FavoriteItem';
import { homeCorridor } from './corridors';
import { dialledNumber } from './numberText';

/** A number in national form, as favourites hold it: those of other countries with their code. */
export function keptNumber(msisdn: string, corridor: CountryEntry): Pick<FavoriteItem, 'value' | 'extra'> {
  const { initial } = corridor;
  const value = initial === homeCorridor.initial ? msisdn : dialledNumber({ msisdn, initial });
  return { value, extra: { ...corridor } };
}
