import type { Navigator } from '../core/navigation/Navigator';
import { isPaymentSent, isPaymentUnderWay } from '../core/paymentUnderWay';
import { pause } from '../core/values/pause';
import { whenTrue } from '../core/whenTrue';
import { isAsking } from './openQuestions';

/**
 * Resolves once what the customer has asked for elsewhere may open, such as the page of a link. A last look or a receipt
 * that was left open gives way, as if by "back": over it no other payment could begin. All else is finished first, also
 * the PIN of a payment for which somebody waits beside the customer.
 */
export async function whenFree(navigator: Navigator): Promise<void> {
  const isFree = () => !navigator.isHeld && !isPaymentUnderWay.value && !isAsking();
  const top = navigator.entries.peek().at(-1);
  const givesWay = isPaymentUnderWay.peek() && (isPaymentSent.peek() || !isAsking());
  if (givesWay && top?.kind === 'layer' && !navigator.isHeld) top.handle.close();
  await whenTrue(isFree);
  // A wait card may have been all that a payment was waiting for: then its last look opens right now.
  await pause(0);
  if (!isFree()) await whenFree(navigator);
}
