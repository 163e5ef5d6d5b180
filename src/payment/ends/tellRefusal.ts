import type { ApiError } from '../../backend/ApiError';
import { isToldByApp } from '../../backend/isToldByApp';
import { reasonOf } from '../../backend/reasonOf';
import { trackEvent } from '../../backend/tracking';
import { translate } from '../../core/translations/translate';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import type { Order } from '../Payment';

/** Why a payment was refused, and that it has changed nothing. Whoever has gone on since is told which one: `name`. */
export async function tellRefusal(order: Order, error: ApiError, name?: string): Promise<void> {
  const { failedEvent, refusalKeys, refusalFallback = 'PAYMENT.REFUSED', refusalFrame } = order;
  // The same payment has gone before: "nothing" would be read as that one.
  const hasGoneBefore = error.message.includes('IDENTICAL_TRANSACTION');
  const reason = reasonOf(error, refusalKeys, hasGoneBefore ? 'PAYMENT.GONE_BEFORE' : refusalFallback);
  if (failedEvent) trackEvent(failedEvent[0], { ...failedEvent[1], message: reason });
  if (isToldByApp(error)) return;
  if (hasGoneBefore) {
    await showErrorDialog(reason);
    return;
  }
  const framed = refusalFrame ? translate(refusalFrame, { params: { MSG: reason } }) : reason;
  const consequence = 'amount' in order.done ? 'PAYMENT.MONEY_STAYED' : 'PAYMENT.NOTHING_CHANGED';
  await showErrorDialog([name, framed, translate(consequence)].filter(Boolean).join('\n'));
}
