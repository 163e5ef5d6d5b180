import type { StoreData } from '../../core/StoreData';

/** Whether the customer is known to have no money account. */
export function hasNoZmyAccount(storeData: StoreData): boolean {
  return (storeData.liveState.getLiveValue('hasNotZmy') ?? storeData.data.hasNotZmy) === true;
}
