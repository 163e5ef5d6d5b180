import { spacedNumber } from '../../core/values/spacedNumber';
import { storedNumberText } from '../contacts/numberText';

/** What a favourite holds, as people read it. Only people's numbers are kept with their country's code. */
export function favoriteText(value: string): string {
  return value.startsWith('+') ? storedNumberText(value) : spacedNumber(value);
}
