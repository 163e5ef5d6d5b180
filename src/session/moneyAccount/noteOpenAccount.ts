import { setUserBlocked } from '../../backend/userBlock';
import type { StoreData } from '../../core/StoreData';
import { wrongProofs } from './moneyState';

/**
 * The money account has shown that it isn't blocked, or no longer. Should it be blocked again, its owner has all tries to
 * open it.
 */
export async function noteOpenAccount(storeData: StoreData): Promise<void> {
  setUserBlocked(storeData, false);
  if (wrongProofs.in(storeData)) await storeData.keepForCustomer(wrongProofs.as(0));
}
