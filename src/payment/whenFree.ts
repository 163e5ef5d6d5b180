import type { Navigator } from '../core/navigation/Navigator';
import { isPaymentUnderWay } from '../core/paymentUnderWay';
import { whenTrue } from '../core/whenTrue';

/**
 * Resolves once what the customer has asked for elsewhere may open, such as the page of a link. A last look or a receipt
 * that was left open gives way, as if by "back": over it no other payment could begin. All else is finished first.
 */
export function whenFree(navigator: Navigator): Promise<void> {
  const top = navigator.entries.peek().at(-1);
  if (isPaymentUnderWay.peek() && top?.kind === 'layer' && !navigator.isHeld) top.handle.close();
  return whenTrue(() => !navigator.isHeld && !isPaymentUnderWay.value);
}
