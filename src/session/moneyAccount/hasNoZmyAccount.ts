import type { StoreData } from '../../core/StoreData';
import { isAccountMissing } from './moneyState';

/** Whether the customer is known to have no money account. */
export function hasNoZmyAccount(storeData: StoreData): boolean {
  return storeData.liveState.getLiveValue<boolean>('hasNotZmy') ?? isAccountMissing.in(storeData);
}
