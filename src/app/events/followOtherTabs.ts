import { effect } from '@preact/signals';
import type { StoreData } from '../../core/StoreData';

/**
 * The tabs of one browser share the stored session. When its customer changes in one of them, the others start anew:
 * none may go on showing, or paying, for somebody who is no longer signed in, or wait for a code that is used already.
 */
export function followOtherTabs({ storedCustomer }: StoreData): void {
  const tabs = new BroadcastChannel('customer');
  let told = storedCustomer.peek();
  effect(() => {
    if (storedCustomer.value === told) return;
    told = storedCustomer.value;
    tabs.postMessage(told);
  });
  tabs.onmessage = ({ data }) => {
    if (data !== told) location.reload();
  };
}
