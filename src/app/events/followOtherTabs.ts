import { effect } from '@preact/signals';
import { whenPaymentIsTold } from '../../core/paymentUnderWay';
import type { StoreData } from '../../core/StoreData';

/**
 * The tabs of one browser share the stored session. When its customer changes in one of them, the others start anew:
 * none may go on showing, or paying, for somebody who is no longer signed in, or wait for a code that is used already.
 */
export function followOtherTabs(storeData: StoreData): void {
  const { storedCustomer, storedToken } = storeData;
  const tabs = new BroadcastChannel('customer');
  let told = storedToken.peek();
  let toldCustomer = storedCustomer.peek();
  const stopTelling = effect(() => {
    if (storedCustomer.value === toldCustomer && storedToken.value === told) return;
    toldCustomer = storedCustomer.value;
    told = storedToken.value;
    tabs.postMessage(toldCustomer);
  });
  tabs.onmessage = async ({ data }) => {
    if (data === toldCustomer) return storeData.takeStoredTokens();
    stopTelling();
    // More word may be on its way, and a second restart would cut off the first.
    tabs.close();
    await whenPaymentIsTold();
    location.reload();
  };
}
