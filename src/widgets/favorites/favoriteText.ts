import { accountNumberText } from '../../core/values/accountNumberText';
import { spacedNumber } from '../../core/values/spacedNumber';
import { storedNumberText } from '../contacts/numberText';

/** Codes of shops and agents are shorter. */
const BANK_ACCOUNT = /^\d{10,}$/;

/** What a favourite holds, as people read it. Only people's numbers are kept with their country's code. */
export function favoriteText(value: string): string {
  if (value.startsWith('+')) return storedNumberText(value);
  return BANK_ACCOUNT.test(value) ? accountNumberText(value) : spacedNumber(value);
}
