import type { StoreData } from '../../core/StoreData';
import { isAccountMissing, isAccountMissingNow } from './moneyState';

/** Whether the customer is known to have no money account. */
export function hasNoZmyAccount(storeData: StoreData): boolean {
  return isAccountMissingNow.in(storeData) ?? isAccountMissing.in(storeData);
}
