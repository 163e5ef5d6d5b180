import { effect } from '@preact/signals';
import { whenPaymentIsTold } from '../../core/paymentUnderWay';
import type { StoreData } from '../../core/StoreData';
import { openTabChannel } from '../../platform/openTabChannel';
import { restartApp } from '../../platform/restartApp';

/**
 * The tabs of one browser share the stored session. When its customer changes in one of them, the others start anew:
 * none may go on showing, or paying, for somebody who is no longer signed in, or wait for a code that is used already.
 * Begins before the session is read: on a weak network a start takes long, and would miss a sign-out meanwhile.
 */
export async function followOtherTabs(storeData: StoreData): Promise<void> {
  const { storedCustomer, storedToken } = storeData;
  const tabs = openTabChannel('customer');
  if (!tabs) return;
  let stopTelling = () => {};
  tabs.onmessage = async ({ data }) => {
    await storeData.loadStoreData();
    const own = storedCustomer.peek();
    // A tab that the phone had put to sleep may tell of a session that is long over.
    const isOwn = data === own || (await storeData.readStoredCustomer()) === own;
    if (isOwn) return storeData.takeSharedValues();
    stopTelling();
    // More word may be on its way, and a second restart would cut off the first.
    tabs.close();
    await whenPaymentIsTold();
    restartApp();
  };
  await storeData.loadStoreData();
  let told = storedToken.peek();
  let toldCustomer = storedCustomer.peek();
  stopTelling = effect(() => {
    if (storedCustomer.value === toldCustomer && storedToken.value === told) return;
    toldCustomer = storedCustomer.value;
    told = storedToken.value;
    tabs.postMessage(toldCustomer);
  });
}
