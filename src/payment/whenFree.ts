import type { Navigator } from '../core/navigation/Navigator';
import { isPaymentUnderWay } from '../core/paymentUnderWay';
import { pause } from '../core/values/pause';
import { whenTrue } from '../core/whenTrue';

/**
 * Resolves once what the customer has asked for elsewhere may open, such as the page of a link. A last look or a receipt
 * that was left open gives way, as if by "back": over it no other payment could begin. All else is finished first.
 */
export async function whenFree(navigator: Navigator): Promise<void> {
  const isFree = () => !navigator.isHeld && !isPaymentUnderWay.value;
  const top = navigator.entries.peek().at(-1);
  if (isPaymentUnderWay.peek() && top?.kind === 'layer' && !navigator.isHeld) top.handle.close();
  await whenTrue(isFree);
  // A wait card may have been all that a payment was waiting for: then its last look opens right now.
  await pause(0);
  if (!isFree()) await whenFree(navigator);
}
