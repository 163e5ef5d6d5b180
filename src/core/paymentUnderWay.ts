import { signal } from '@preact/signals';
import { whenTrue } from './whenTrue';

/** From the last look to the receipt. Nothing that opens by itself may come in between. */
export const isPaymentUnderWay = signal(false);

/** From the sending to the receipt: until then nothing may take the page away. */
export const isPaymentSent = signal(false);

/** For whoever begins a payment: false while another one is under way. */
export function takeTurn(): boolean {
  if (isPaymentUnderWay.peek()) return false;
  isPaymentUnderWay.value = true;
  return true;
}

export function endTurn(): void {
  isPaymentSent.value = false;
  isPaymentUnderWay.value = false;
}

let waiting = 0;

/**
 * For what takes the page away, such as the end of the session: money that has been sent can't be called back, and
 * whoever has sent it first learns what has become of it.
 */
export async function whenPaymentIsTold(): Promise<void> {
  waiting += 1;
  await whenTrue(() => !isPaymentSent.value);
  waiting -= 1;
}

/** Something waits to take the page away: the customer is told how the payment has ended, and asked nothing more. */
export function isPageLeaving(): boolean {
  return waiting > 0;
}
