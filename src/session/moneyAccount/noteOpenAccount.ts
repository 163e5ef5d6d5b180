import type { StoreData } from '../../core/StoreData';

/**
 * The money account has shown that it isn't blocked, or no longer. Should it be blocked again, its owner has all tries to
 * open it.
 */
export async function noteOpenAccount(storeData: StoreData): Promise<void> {
  storeData.liveState.setLiveValue('clientBlockingState', '');
  if (storeData.data.wrongProofs) await storeData.keepForCustomer({ wrongProofs: 0 });
}
