import { computed, effect } from '@preact/signals';
import type { StoreData } from '../../core/StoreData';

/**
 * The tabs of one browser share the stored session. When its customer changes in one of them, the others start anew:
 * none may go on showing, or paying, for somebody who is no longer signed in.
 */
export function followOtherTabs(storeData: StoreData): void {
  const tabs = new BroadcastChannel('customer');
  const customer = computed(() => (storeData.data.logged === true ? storeData.data.msisdn : undefined));
  let told = customer.peek();
  effect(() => {
    if (customer.value === told) return;
    told = customer.value;
    tabs.postMessage(told);
  });
  tabs.onmessage = ({ data }) => {
    if (told !== undefined && data !== told) location.reload();
  };
}
